/*
 * Draws the pill-shaped labels of a plan tile and the strip that holds them on the tile's top
 * edge. One height constant ties the parts together: it sizes the label, shifts the strip up by
 * half, and is exported so that the tile can leave room for the overhang. Colours come from the
 * theme through a shared style updater.
 */
import type {ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {View, type StyleProp, type TextStyle, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isBigScreen} from '@/foundation/platform';
import {readableOn} from '@/foundation/ui/colors';
import {dimensions} from '@/foundation/ui/dimensions';
import {PostProcessors} from '@/i18n';

/**
 * Change the height here only, since the offset of the strip and the top padding of the tile are
 * both computed from it.
 */
export const labelHeight = isBigScreen ? 40 : 30;
export const nonRecurringLabelHeight = labelHeight;

/**
 * The strip starts half a label above its parent: 20 of 40 on big screens, 15 of 30 elsewhere, so
 * the edge runs through the middle of the labels. It spans the full width to centre them, and
 * ignores pointer events so that presses reach the tile.
 */
const stylesUpdater = new StylesUpdater(({subscription: {tile}}) =>
  createStyles({
    label: {
      height: labelHeight,
      borderRadius: 20,
      paddingHorizontal: dimensions.margins.medium,
      alignItems: 'center',
      justifyContent: 'center',
    },
    text: {color: tile.planOptionLabel},
    nonRecurring: {minWidth: 220, backgroundColor: tile.planOptionBackground},
    nonRecurringText: {color: readableOn(tile.planOptionBackground, tile.planOptionLabel)},
    edge: {
      position: 'absolute',
      top: -labelHeight / 2,
      start: 0,
      end: 0,
      flexDirection: 'row',
      justifyContent: 'center',
      gap: dimensions.margins.small,
      pointerEvents: 'none',
    },
  }),
);

interface Props {
  text: string;
  forceLTR?: boolean | undefined;
  /**
   * Applied after the base style, as textStyle is for the text, so a caller's values win. Without
   * a background here the label has none.
   */
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

export function SubscriptionPlanLabel({text, forceLTR, style, textStyle}: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={[styles.label, style]}>
      <ZelvoText
        textType={TextType.SubscriptionPlanOption}
        numberOfLines={1}
        forceLTR={forceLTR}
        style={[styles.text, textStyle]}
      >
        {text}
      </ZelvoText>
    </View>
  );
}

export function NonRecurringPlanLabel() {
  const {t} = useTranslation();
  // Upper case is applied by the translation call, so the translated text can be stored in normal
  // case.
  const text = t('subscription.planOptionLabel.nonRecurring', {postProcess: PostProcessors.ToUpperCase});
  const styles = useStyles(stylesUpdater);
  return (
    <SubscriptionPlanLabel text={text} style={styles.nonRecurring} textStyle={styles.nonRecurringText} />
  );
}

/** Puts labels astride the top edge of the tile that holds them. */
export const TopEdgeLabels = ({children}: {children: ReactNode}) => (
  <View style={useStyles(stylesUpdater).edge}>{children}</View>
);
