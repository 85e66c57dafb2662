/*
 * Lays out a list of actions as a row of buttons, scrolling sideways or centred, or shows a
 * spinner in their place while loading. Extra children follow the buttons in the same row.
 */
import type {ReactNode, Ref} from 'react';
import {ActivityIndicator, ScrollView, View, type StyleProp, type ViewStyle} from 'react-native';
import {ZelvoButton, type ZelvoButtonProps} from '@/components/kit/buttons';
import type {InteractiveHandle} from '@/components/kit/focus';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';

/**
 * `flexGrow: 0` keeps the scroll view as high as its row, as a ScrollView otherwise grows to fill
 * its parent. `spinnerColor` is a plain colour, kept here to follow the theme.
 */
const stylesUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({
    row: {flexDirection: 'row', gap: dimensions.margins.large},
    centred: {justifyContent: 'center'},
    scrolled: {flexGrow: 0},
    spinner: {alignSelf: 'flex-start', margin: dimensions.margins.medium},
    spinnerColor: defaultColors.spinner.default,
  }),
);

interface Props {
  /** Of the first button. */
  ref?: Ref<InteractiveHandle | null> | undefined;
  actions: readonly ZelvoButtonProps[];
  loading?: boolean | undefined;
  /** Else the buttons stand in a centred row. */
  scrolled?: boolean | undefined;
  containerStyle?: StyleProp<ViewStyle>;
  buttonsStyle?: StyleProp<ViewStyle>;
  activityIndicatorStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export function ZelvoButtonsMenu({
  ref,
  actions,
  loading,
  scrolled = true,
  containerStyle,
  buttonsStyle,
  activityIndicatorStyle,
  children,
}: Props) {
  const styles = useStyles(stylesUpdater);
  // Children are left out too, and the ref has no button to point to until loading ends.
  if (loading)
    return <ActivityIndicator color={styles.spinnerColor} style={[styles.spinner, activityIndicatorStyle]} />;

  // Keys are positions: when an action is inserted in front, the button at that place is reused
  // for it. The ref goes to index 0, whichever action is there.
  const row = (
    <View style={[styles.row, !scrolled && styles.centred, containerStyle]}>
      {actions.map((action, index) => (
        <ZelvoButton
          key={index}
          {...action}
          ref={index === 0 ? ref : undefined}
          style={buttonsStyle}
          testID={`buttons_menu_item_${index}`}
        />
      ))}
      {children}
    </View>
  );
  if (!scrolled) return row;
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.scrolled}>
      {row}
    </ScrollView>
  );
}
