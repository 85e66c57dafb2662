/*
 * Lays out a screen title with an optional back button for focus-driven screens. The button tracks
 * its own focus and, if asked, catches the Back key to take the focus before Back is passed on.
 * The header decides alignment and focus on appearing, and hands the remaining back options to the
 * button.
 */
import {useRef} from 'react';
import {View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {FocusParent, type InteractiveHandle} from '@/components/kit/focus';
import {IconType} from '@/components/kit/icons';
import {useAnyModalVisible} from '@/components/kit/portals';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useBackPressCapture, useIsScreenFocused, useNavigation} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {
  BigScreenBackButtonPosition,
  BigScreenTitlePosition,
  type BigScreenHeaderProps,
} from './BigScreenHeaderProps';
import {getTitleTestID} from './getTitleTestID';

const {screen, margins} = dimensions;
/**
 * Width of the button's slot and of the empty slot that balances it on the other side.
 */
const buttonRoom = 96;

const stylesUpdater = new StylesUpdater(({screenHeader}) =>
  createStyles({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      alignSelf: 'stretch',
      height: screen.header.height,
      paddingHorizontal: screen.container.paddingHorizontal,
    },
    atEdge: {paddingHorizontal: margins.xxLarge},
    side: {width: buttonRoom, alignItems: 'flex-start'},
    title: {flex: 1, color: screenHeader.title},
    centered: {textAlign: 'center'},
  }),
);

type BackProps = Pick<BigScreenHeaderProps, 'onBackButtonPress' | 'handleBackToFocusBackButton'> & {
  takesFocus: boolean;
};

/**
 * Pressing calls onBackButtonPress if there is one, and otherwise goes back in the navigation.
 */
function HeaderBackButton({onBackButtonPress, handleBackToFocusBackButton = false, takesFocus}: BackProps) {
  const navigation = useNavigation();
  const button = useRef<InteractiveHandle>(null);
  // A ref, because the Back handler needs the current value at the moment of the press and nothing
  // drawn depends on it.
  const hasFocus = useRef(false);
  const {isScreenBlurred} = useIsScreenFocused();
  // Under a modal or on a blurred screen the button must not pull the focus to itself.
  const isCovered = useAnyModalVisible() || isScreenBlurred;
  useBackPressCapture(() => {
    // False leaves the press to other handlers. So the first Back moves the focus to the button,
    // and a second one, with the focus already there, passes through.
    if (isCovered || hasFocus.current) return false;
    void button.current?.forceFocus();
    // Read again after the focus request: the press counts as handled only if onFocus has already
    // run by now.
    return hasFocus.current;
  }, handleBackToFocusBackButton);
  return (
    <ZelvoButton
      ref={button}
      testID="button_back"
      theme={ZelvoButtonTheme.Icon}
      icon={{type: IconType.BackMobile}}
      hasTvPreferredFocus={takesFocus}
      onFocus={() => (hasFocus.current = true)}
      onBlur={() => (hasFocus.current = false)}
      onPress={() => (onBackButtonPress ? onBackButtonPress() : navigation?.goBack())}
    />
  );
}

/** The title of a screen and the way back from it. */
export function BigScreenHeader({
  title = '',
  titlePosition = BigScreenTitlePosition.Center,
  showBackButton = false,
  backButtonPosition,
  embedded = false,
  focusBackButtonOnAppear = !embedded,
  style,
  ...backProps
}: BigScreenHeaderProps & {embedded?: boolean}) {
  const styles = useStyles(stylesUpdater);
  // A centred title with a back button gets an empty slot after it. With 96 on both sides, the
  // middle of the title is the middle of the row.
  const isCentered = titlePosition === BigScreenTitlePosition.Center;
  const isAtEdge = backButtonPosition === BigScreenBackButtonPosition.Left;
  const content = (
    <>
      {showBackButton && (
        <View style={styles.side}>
          <HeaderBackButton {...backProps} takesFocus={focusBackButtonOnAppear} />
        </View>
      )}
      <ZelvoText
        textType={TextType.Headline}
        numberOfLines={1}
        style={[styles.title, isCentered && styles.centered]}
        testID={getTitleTestID(title)}
      >
        {title}
      </ZelvoText>
      {showBackButton && isCentered && <View style={styles.side} />}
    </>
  );
  // Later entries win: the edge padding replaces the content padding, and the caller's style can
  // replace both.
  const rowStyle = [styles.row, isAtEdge && styles.atEdge, style];
  // As wide as the screen for the focus: Up reaches the button from every column.
  return showBackButton ? (
    <FocusParent debugName="BigScreenHeader" style={rowStyle}>
      {content}
    </FocusParent>
  ) : (
    <View style={rowStyle}>{content}</View>
  );
}
