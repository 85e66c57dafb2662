/*
 * Draws the two kinds of button that the menu is made of: text buttons that snap to whole columns,
 * and icon buttons of one column. A text button takes its least width from useActionWidth and
 * feeds its layout back to it until the width is found, which in turn reports the action as ready.
 * An icon button needs no measuring, so it reports by itself and keeps only a busy state. Both
 * share the margins in place, on which the column arithmetic of the menu rests.
 */
import {useState} from 'react';
import {ActivityIndicator, View} from 'react-native';
import {
  defaultButtonSize,
  getButtonSizeStyle,
  ZelvoButton,
  ZelvoButtonTheme,
  type ZelvoButtonProps,
} from '@/components/kit/buttons';
import type {IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useButtonTestID, useEffectOnce} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import type {SectionsHandlers} from '../data/useSectionsHandlers';
import {actionsSpacing, useActionWidth, type ActionWidthOptions} from './actionWidths';

/**
 * Also part of the menu's least height, so that a menu still without actions leaves room for a
 * row.
 */
export const actionsMarginTop = dimensions.margins.large;

/**
 * The disabled look takes its height from the primary button, so a row keeps its height when an
 * action becomes disabled.
 */
const stylesUpdater = new StylesUpdater(({newMediaDetails, button}) =>
  createStyles({
    place: {marginEnd: actionsSpacing, marginTop: actionsMarginTop},
    disabled: {
      height: getButtonSizeStyle(defaultButtonSize(ZelvoButtonTheme.Primary)).height,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: dimensions.margins.xxLarge,
      borderRadius: dimensions.maxRadius,
      backgroundColor: newMediaDetails.disabledAction.backgroundColor,
    },
    disabledText: {color: button.primary.text.unfocused, fontSize: 24, letterSpacing: 2},
  }),
);

/** What the menu gives every action. */
export interface ActionProps extends ActionWidthOptions {
  handlers: SectionsHandlers;
  /** Stands out although nothing has the focus. */
  isMain?: boolean | undefined;
}

interface Props
  extends
    Omit<ActionProps, 'handlers'>,
    Pick<ZelvoButtonProps, 'icon' | 'loading' | 'disabled' | 'onPress' | 'testID'> {
  label: string;
  /** Stands for the label in the cache of widths. */
  cacheKey?: string | undefined;
}

/** A button as wide as whole columns of the menu. */
export function GenericAction({
  label,
  cacheKey = label,
  disabled,
  isMain,
  availableWidths,
  onReady,
  ...button
}: Props) {
  const styles = useStyles(stylesUpdater);
  // A loading button has a width of its own: the label "Record" is cached as "Record" and, with
  // its spinner, as "Record loading". Until a width is known minWidth is undefined and the button
  // lies at its natural size, which onLayout then snaps.
  const {width, onLayout} = useActionWidth(button.loading ? `${cacheKey} loading` : cacheKey, {
    availableWidths,
    onReady,
  });
  // Needed for the disabled branch, which is a plain view; the enabled button gets the testID from
  // its own props.
  const testID = useButtonTestID({text: label, icon: button.icon, testID: button.testID});
  return (
    <View style={[styles.place, {minWidth: width}]} onLayout={onLayout}>
      {disabled ? (
        <View aria-disabled style={styles.disabled} testID={testID}>
          <ZelvoText upperCase numberOfLines={1} textType={TextType.Buttons} style={styles.disabledText}>
            {label}
          </ZelvoText>
        </View>
      ) : (
        <ZelvoButton {...button} text={label} useSpecialPrimaryStyling={isMain} />
      )}
    </View>
  );
}

interface IconActionProps extends ActionWidthOptions {
  icon: IconType;
  /** A spinner stands in the icon's place until this is done. */
  onPress: () => Promise<void>;
  testID: string;
}

export function IconAction({icon, onPress, onReady, testID}: IconActionProps) {
  const styles = useStyles(stylesUpdater);
  const [isBusy, setBusy] = useState(false);
  // It is one column wide whatever it shows.
  useEffectOnce(() => onReady());
  const press = async () => {
    // Presses that come while the first is still pending are dropped, so a toggle does not run
    // twice.
    if (isBusy) return;
    setBusy(true);
    await onPress();
    setBusy(false);
  };
  return (
    <ZelvoButton
      theme={ZelvoButtonTheme.Icon}
      icon={isBusy ? undefined : {type: icon, size: dimensions.icon.xsmall, overrideSize: true}}
      onPress={press}
      style={styles.place}
      testID={testID}
    >
      {isBusy && <ActivityIndicator />}
    </ZelvoButton>
  );
}
