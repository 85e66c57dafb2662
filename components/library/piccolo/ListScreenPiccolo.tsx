/*
 * Builds the phone and tablet frame of the library lists: a header with title and delete menu,
 * then tabs, summary, controls, actions and the list in one column. It holds no state; delete mode
 * and tabs belong to the caller. Leaving is reported through onLeave, either from Back or from the
 * header button.
 */
import {View} from 'react-native';
import {DoubleBackground} from '@/components/kit/layout';
import {defaultTabSelectorHeight, ZelvoTabSelector} from '@/components/kit/layout/ZelvoTabSelector';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {useNavigation, useScreenInfo} from '@/foundation/hooks';
import {isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ListScreenProps} from '../ListScreenProps';

const {margins} = dimensions;

/**
 * The header takes the upper colour only when there are tabs, which is also when the two-coloured
 * background is drawn.
 */
const stylesUpdater = new StylesUpdater(({doubleBackground}) =>
  createStyles({
    header: {backgroundColor: doubleBackground.top},
    column: {flex: 1, gap: margins.small, paddingHorizontal: isTablet ? margins.xxLarge : margins.large},
    bar: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: margins.small},
  }),
);

export function ListScreenPiccolo(props: ListScreenProps & {keepsTitleInLandscape?: boolean}) {
  // Missing tabs are treated like an empty list.
  const {title, tabs = [], deleteMode, onLeave} = props;
  const styles = useStyles(stylesUpdater);
  const navigation = useNavigation();
  const {isLandscape} = useScreenInfo().orientation;
  const isDeleting = deleteMode?.selectionMenuActive ?? false;
  const hasTabs = tabs.length > 0;

  // In delete mode Back only ends the selection and is used up. Otherwise onLeave runs and false
  // lets the screen go on with its own handling.
  const onBack = () => {
    if (isDeleting) deleteMode?.closeSelectionMenu();
    else onLeave?.();
    return isDeleting;
  };
  // Without onLeave this is undefined, and spreading it leaves the header as it is. The button
  // does not pass through onBack, so it has to navigate itself.
  const ownBackButton = onLeave && {
    showBackButton: true,
    onBackPress: () => {
      onLeave();
      navigation?.goBack();
    },
  };

  // While deleting in portrait the title is blank. In landscape it stays if keepsTitleInLandscape
  // is set, which matters on tablets, as phones are held to portrait.
  return (
    <ZelvoScreen
      testID={props.testID}
      showOperatorLogo={props.showOperatorLogo}
      allowedOrientations={isTablet ? 'all' : 'portrait'}
      mobileHeaderProps={{
        // The menu needs its room.
        title: isDeleting && !(isLandscape && props.keepsTitleInLandscape) ? '' : title,
        rightContent: deleteMode?.selectionMenu,
        style: hasTabs && styles.header,
        ...ownBackButton,
      }}
      onBackButtonPressed={onBack}
      onScreenFocused={props.onScreenFocused}
    >
      {hasTabs && <DoubleBackground overlap={defaultTabSelectorHeight / 2} />}
      <View style={styles.column}>
        {hasTabs && <ZelvoTabSelector items={tabs} />}
        {props.summary}
        <View style={styles.bar}>{props.controls}</View>
        {props.actions}
        {props.children}
      </View>
    </ZelvoScreen>
  );
}
