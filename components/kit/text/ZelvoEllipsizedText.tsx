/*
 * Draws a text only after it has been measured and cut to its lines. A change of text or width
 * starts a measurement, and its result becomes the state that is drawn. Measurements are
 * asynchronous and may overlap, so each carries a number and only the newest may set what is
 * shown.
 */
import {memo, useRef, useState} from 'react';
import {View, type LayoutChangeEvent} from 'react-native';
import {createStyles} from '@/components/kit/styling/createStyles';
import {Log} from '@/foundation/core/log';
import {useChangeEffect, useDisposableCallback, useSafeAwait} from '@/foundation/hooks';
import {ellipsize} from './ellipsize';
import {getTextStyle} from './getTextStyle';
import {measureText} from './measureText';
import {TextType} from './TextType';
import {ZelvoBaseText, type ZelvoTextProps} from './ZelvoBaseText';

const styles = createStyles({container: {flexDirection: 'row'}});

type Props = ZelvoTextProps & {numberOfLines: number; children: string};

/** Cuts the text by measuring it, for hosts whose own ellipsis is not to be relied on. */
export const ZelvoEllipsizedText = memo(function ZelvoEllipsizedText(props: Props) {
  const {children: text, ellipsizeOnce, numberOfLines, textType = TextType.Body} = props;
  const [width, setWidth] = useState(0);
  // Empty until the first measurement ends, so no uncut text is seen before.
  const [shownText, setShownText] = useState('');
  const latest = useRef({measurement: 0, text: ''});
  const safeAwait = useSafeAwait();

  const update = async () => {
    // Two runs within one millisecond still get different, rising numbers: after 1000 a clock at
    // 1000 gives 1001.
    const measurement = Math.max(Date.now(), latest.current.measurement + 1);
    latest.current = {measurement, text};
    const isCurrent = () => latest.current.measurement === measurement;
    const style = getTextStyle({textType});
    const measure = (part: string) =>
      safeAwait(
        measureText({
          ...style,
          text: part,
          width,
          textBreakStrategy: 'simple',
          lineInfoForLine: numberOfLines - 1,
        }),
      );
    try {
      const result = await ellipsize(text, numberOfLines, measure, isCurrent);
      // Asked again after the wait, as a newer run may have begun since the cut was found.
      if (result !== undefined && isCurrent()) setShownText(result);
    } catch (error) {
      Log.error('ZelvoText', 'Measuring text failed, using ZelvoBaseText', error);
      // Shown whole; the line limit still reaches the base text with the other props.
      if (isCurrent()) setShownText(text);
    }
  };

  useChangeEffect(() => {
    // Skips a change of width alone, but only once something is shown.
    if (ellipsizeOnce && shownText && text === latest.current.text) return;
    void update();
  }, [text, width]);

  const onLayout = useDisposableCallback(({nativeEvent}: LayoutChangeEvent) =>
    setWidth(nativeEvent.layout.width),
  );
  return (
    <View style={styles.container} onLayout={onLayout}>
      <ZelvoBaseText {...props}>{shownText}</ZelvoBaseText>
    </View>
  );
});
ZelvoEllipsizedText.displayName = 'ZelvoEllipsizedText';
