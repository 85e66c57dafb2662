/*
 * Lays out strings and elements in a wrapping row with dots between them. Normally each item but
 * the first brings a dot in front of it. In multiline mode the first has one too, and the row is
 * shifted towards its start inside a clipping view, which cuts off the dot that begins each line.
 * Children come last, set apart by a margin instead of a dot.
 */
import {Fragment, type ReactElement, type ReactNode} from 'react';
import {View, type StyleProp, type TextStyle, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {ZelvoText, type TextType} from '@/components/kit/text';
import {useTestID} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';

const dotSize = 5;
/**
 * The shift of the row is derived from this and the dot size: 5 + 2 * 7 = 19, the full width of a
 * dot with its margins. The first text of a line therefore starts exactly at the edge of the clip.
 */
const multilineDotMargin = 7;

const stylesUpdater = new StylesUpdater(({overlayMediaDetails: {subtitle}}) =>
  createStyles({
    row: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center'},
    clip: {maxWidth: '100%', overflow: 'hidden'},
    // The dot that begins a line falls outside of the clip.
    shifted: {marginStart: -(dotSize + 2 * multilineDotMargin)},
    item: {flexDirection: 'row', alignItems: 'center', maxWidth: '100%'},
    text: {color: subtitle.focused, flexShrink: 1},
    dot: {
      width: dotSize,
      height: dotSize,
      borderRadius: dotSize / 2,
      marginHorizontal: 5,
      backgroundColor: subtitle.unfocused,
    },
    multilineDot: {marginHorizontal: multilineDotMargin, backgroundColor: subtitle.focused},
    afterItems: {marginStart: dimensions.margins.medium},
  }),
);

export type MetadataItem = string | ReactElement;

export interface MetadataViewProps {
  /**
   * Callers leave out absent facts beforehand, since an empty string would still take a place and
   * get its dot.
   */
  items: readonly MetadataItem[];
  textType?: TextType | undefined;
  textStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
  /** No line of the wrapped row begins with a dot. */
  multiline?: boolean | undefined;
  upperCase?: boolean | undefined;
  children?: ReactNode;
  testID?: string | undefined;
}

/** Short facts in a row, with dots between them. */
export function MetadataView(props: MetadataViewProps) {
  const {items, textType, textStyle, style, multiline = false, upperCase, children} = props;
  const styles = useStyles(stylesUpdater);
  const testID = useTestID(props, 'MetadataView') ?? 'metadata';

  // Items are keyed by their place, as they carry no identity of their own. The text type, text
  // style and upper case reach only strings; an element has to bring its own look.
  const content = (
    <Fragment>
      {items.map((item, index) => (
        <View key={index} style={styles.item}>
          {(multiline || index > 0) && <View style={[styles.dot, multiline && styles.multilineDot]} />}
          {typeof item === 'string' ? (
            <ZelvoText textType={textType} upperCase={upperCase} style={[styles.text, textStyle]}>
              {item}
            </ZelvoText>
          ) : (
            item
          )}
        </View>
      ))}
      {!!children && <View style={items.length > 0 && styles.afterItems}>{children}</View>}
    </Fragment>
  );

  // Clipping needs two views, as the shifted row must move inside a parent that stays put. Without
  // items there is no leading dot to hide, and the shift would cut 19 off the beginning of the
  // children, so it is left out.
  return (
    <View style={[multiline ? styles.clip : styles.row, style]} testID={testID}>
      {multiline ? <View style={[styles.row, items.length > 0 && styles.shifted]}>{content}</View> : content}
    </View>
  );
}
MetadataView.displayName = 'MetadataView';
