import {ActivityIndicator, ScrollView, View, type LayoutChangeEvent} from 'react-native';
import {ZelvoAnimated} from '@/components/kit/animation';
import {swipeAreaStyle} from '@/components/kit/gestures';
import {GradientFill} from '@/components/kit/images';
import {ModalCloseBar, popupGradientUpdater, type SheetTrack} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ModalSelectProps} from './ModalSelect';
import {ModalSelectRow, rowHeight} from './ModalSelectRow';

const {large, small, xxxLarge} = dimensions.margins;
const defaultMaxRows = 4.5;

const stylesUpdater = new StylesUpdater(({defaultColors, popup}) =>
  createStyles({
    sheet: {
      alignItems: 'center',
      alignSelf: 'stretch',
      width: '100%',
      borderRadius: RADIUS,
      overflow: 'hidden',
    },
    fullscreen: {flex: 1, justifyContent: 'center', paddingVertical: xxxLarge},
    /** As wide as its longest row, so that the rows stand in the middle. */
    column: {width: 'auto', maxWidth: '100%'},
    header: {width: '100%'},
    titleBlock: {alignItems: 'center', marginTop: small, marginBottom: large},
    title: {color: popup.text, textAlign: 'center', marginHorizontal: small},
    list: {width: '100%', marginBottom: large, flexShrink: 1},
    scrollView: {width: '100%', flexGrow: 0, flexShrink: 1},
    spinner: defaultColors.spinner.default,
  }),
);

interface Props<Value> extends Omit<ModalSelectProps<Value>, 'onClose'> {
  /** Absent when the sheet cannot be swiped. */
  track: SheetTrack | undefined;
  onClose: () => void;
  onLayout: (event: LayoutChangeEvent) => void;
}

export function ModalSelectSheet<Value>({
  options,
  value: currentValue,
  onChange,
  title,
  titleStyle,
  selectedOptionIcon,
  renderOptionIcon,
  renderButtonChild,
  bottomSection,
  maxRows,
  loading = false,
  fullscreen = false,
  contentBackgroundColor,
  showsScrollIndicator = false,
  track,
  onClose,
  onLayout,
}: Props<Value>) {
  const styles = useStyles(stylesUpdater);
  const gradient = useStyles(popupGradientUpdater);
  const maxHeight = Math.round((maxRows || defaultMaxRows) * rowHeight);
  return (
    <ZelvoAnimated.View
      onLayout={onLayout}
      style={[
        styles.sheet,
        {backgroundColor: contentBackgroundColor},
        track && {transform: [{translateY: track.positionDelta}]},
        fullscreen && styles.fullscreen,
      ]}
    >
      {!contentBackgroundColor && <GradientFill colors={gradient} />}
      <View {...track?.panResponder} style={[styles.header, track && swipeAreaStyle]}>
        {track && <ModalCloseBar onClose={onClose} />}
        {title ? (
          <View style={styles.titleBlock}>
            <ZelvoText textType={TextType.DialogTitle} style={[styles.title, titleStyle]}>
              {title}
            </ZelvoText>
          </View>
        ) : null}
      </View>
      <View style={[styles.list, fullscreen && styles.column]}>
        {loading ? (
          <ActivityIndicator color={styles.spinner} />
        ) : (
          <ScrollView
            bounces={false}
            showsVerticalScrollIndicator={showsScrollIndicator}
            style={[styles.scrollView, {maxHeight}]}
          >
            {options.map(option => (
              <ModalSelectRow
                key={option.key}
                option={option}
                isCurrent={option.value === currentValue}
                onChange={onChange}
                selectedOptionIcon={selectedOptionIcon}
                renderOptionIcon={renderOptionIcon}
                renderButtonChild={renderButtonChild}
              />
            ))}
          </ScrollView>
        )}
      </View>
      {bottomSection}
    </ZelvoAnimated.View>
  );
}
