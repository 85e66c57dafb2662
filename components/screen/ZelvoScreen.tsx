/*
 * Wraps a screen's content and connects it to focus, the Back key, the menu bar, the chat widget
 * and the player. Focus is read once here and passed to the hooks for the menu state and the focus
 * callbacks, while Back and the big header depend on the focus of the stack. An embedded screen
 * leaves out the Back listener and the player manager, since the screen around it has them.
 */
import {memo, useContext} from 'react';
import {View} from 'react-native';
import {STBMenuContext} from '@/components/kit/contexts/stbMenu';
import {useIsStackFocused} from '@/components/kit/focus';
import {createStyles, defaultStyles} from '@/components/kit/styling';
import {PlayerManagerComponent} from '@/components/player/manager/PlayerManagerComponent';
import {Log} from '@/foundation/core/log';
import {useIsScreenFocused, useNavigation} from '@/foundation/hooks';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {HardwareBackListener} from './HardwareBackListener';
import {useLiveChatVisibility} from './liveChat';
import {OperatorLogo} from './OperatorLogo';
import {BigScreenHeader, TouchScreenTop} from './screenTops';
import {useFocusPass} from './useFocusPass';
import {useRequestedMenuState} from './useRequestedMenuState';
import {ZelvoSafeArea} from './ZelvoSafeArea';
import type {ZelvoScreenProps} from './ZelvoScreenProps';

const TAG = 'ZelvoScreen';
/**
 * Opacity keeps the content mounted and laid out, so it keeps its state while it is not seen.
 */
const styles = createStyles({unseen: {opacity: 0}});

/** The screen's own handler, then the menu bar, then the stack. */
function useBackPress({onBackButtonPressed, popStackOnBack}: ZelvoScreenProps): () => boolean {
  const navigation = useNavigation();
  const menu = useContext(STBMenuContext);
  // True means that the press is used up, false that it was not handled here.
  return () => {
    Log.info(TAG, 'onBackPressed');
    // A handler that answers false, null or undefined lets the press go on to the menu and the
    // stack.
    if (onBackButtonPressed?.()) return true;
    Log.info(TAG, 'handleBack');
    // The first Back moves focus up to the bar; a second one finds the menu focused and goes on to
    // the stack. With `popStackOnBack` the first press already does so.
    if (isBigScreen && !popStackOnBack && menu?.hasBar() && !menu.isMenuFocused()) {
      menu.focusMenu();
      return true;
    }
    if (!navigation?.canGoBack()) return false;
    navigation.goBack();
    return true;
  };
}

/** What every screen stands in: the Back key, the menu, the header, playback and analytics. */
export const ZelvoScreen = memo(function ZelvoScreen({children, ...props}: ZelvoScreenProps) {
  const {style, testID, embedded = false, showBigScreenHeader, bigScreenHeaderProps} = props;
  const {
    stopPlaybackOnAppear = true,
    closeFloaterOnAppear = false,
    enablePlayerStateRestoring = false,
  } = props;
  // The few screens shown outside of the navigators are always in front.
  const isFocused = !useIsScreenFocused().isScreenBlurred;
  const isStackFocused = useIsStackFocused();
  // Stays true until the bar has made room, which keeps the screen transparent below.
  const isWaitingForMenu = useRequestedMenuState(props.menuState, isFocused);
  const onBackPressed = useBackPress(props);
  useFocusPass(props, isFocused);
  // The ordinal goes down through the provider, so a screen nested in this one counts one higher
  // and wins over it.
  const {ZelvoScreenCountContextProvider, screenOrdinalNumber} = useLiveChatVisibility({
    visible: props.showLiveChat ?? false,
  });

  // A blurred screen is made transparent on big screens alone; on touch devices it stays visible,
  // for instance during a transition.
  const isUnseen = isWaitingForMenu || (isBigScreen && !isFocused);
  return (
    <ZelvoScreenCountContextProvider contextValue={screenOrdinalNumber}>
      {/* Before the content, whose own listeners are then the newer ones and asked first. */}
      {!embedded && <HardwareBackListener onBackPressed={onBackPressed} active={isStackFocused} />}
      <ZelvoSafeArea style={[style, isUnseen && styles.unseen]} testID={testID}>
        {isMobile && <TouchScreenTop {...props} />}
        {isBigScreen && showBigScreenHeader && bigScreenHeaderProps && isStackFocused && (
          <BigScreenHeader {...bigScreenHeaderProps} embedded={embedded} />
        )}
        {!embedded && (
          <PlayerManagerComponent
            {...{stopPlaybackOnAppear, closeFloaterOnAppear, enablePlayerStateRestoring}}
            onPlaybackStopped={props.onPlaybackStopped}
            debugName={testID}
          />
        )}
        {isMobile ? <View style={defaultStyles.flex1}>{children}</View> : children}
      </ZelvoSafeArea>
      {props.showOperatorLogo && <OperatorLogo />}
    </ZelvoScreenCountContextProvider>
  );
});
