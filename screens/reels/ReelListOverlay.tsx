/*
 * Lays a row with a back button over the top of the reels, joined by a share button when there is
 * a reel and the configuration allows sharing. A share reports its beginning and its end through
 * onShareStateChange, which ReelList uses to pause the reel in the meantime and play it
 * afterwards.
 */
import {useTranslation} from 'react-i18next';
import {Pressable, View} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {useShareLink} from '@/components/kit/pickers/useShareLink';
import {createStyles} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/palette';
import {Log} from '@/foundation/core/log';
import {getReelUrl} from '@/foundation/core/urls/shareUrls';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ReelObject} from '@/mw/model/media/ReelObject';
import {mw} from '@/mw/mw';
import {reelHeaderDimensions, reelOverlayMargin} from './reelLayout';

const {left, right, top} = reelOverlayMargin;
/**
 * Sets the width, height, corner radius and touch margin together: 64 gives a radius of 32, and so
 * a circle.
 */
const size = reelHeaderDimensions.actionWidth;

const styles = createStyles({
  row: {
    position: 'absolute',
    left,
    right,
    top,
    flexDirection: 'row',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
  action: {
    width: size,
    height: size,
    borderRadius: size / 2,
    alignItems: 'center',
    justifyContent: 'center',
    // Beside an upright picture a big screen is black.
    backgroundColor: `rgba(${isBigScreen ? '255, 255, 255' : '0, 0, 0'}, ${dimensions.opacity.xxxxlow})`,
  },
});

/**
 * The hitSlop adds half a button on each side, so one that is 42 wide answers to touches over 84.
 */
const ReelAction = (props: {icon: IconType; iconSize: number; testID: string; onPress: () => void}) => (
  <Pressable
    role="button"
    hitSlop={size / 2}
    style={styles.action}
    testID={props.testID}
    onPress={props.onPress}
  >
    <Icon type={props.icon} size={props.iconSize} color={constColors.white} />
  </Pressable>
);

interface Props {
  /**
   * Undefined when the list has no item at the current index; the back button stays even then.
   */
  reel?: ReelObject | undefined;
  onBack: () => void;
  onShareStateChange?: ((isPending: boolean) => void) | undefined;
}

/** The way back and the share button. */
export function ReelListOverlay({reel, onBack, onShareStateChange}: Props) {
  const {t} = useTranslation();
  const {shareLink} = useShareLink();
  // The reel comes as an argument, so a pending share keeps to the reel that was on view at the
  // press, even if the list moves on.
  const share = async (shared: ReelObject) => {
    onShareStateChange?.(true);
    try {
      await shareLink({message: t('reels.shareMessage', {reelTitle: shared.name}), url: getReelUrl(shared)});
    } catch (error) {
      // The error ends here, which is why the button can drop the promise with void.
      Log.error('ReelsList', 'Failed to share the reel, error: ', error);
    } finally {
      // Runs after a failure as well; otherwise ReelList would never hear of the end and would
      // leave the reel paused.
      onShareStateChange?.(false);
    }
  };
  return (
    <View style={styles.row}>
      <ReelAction
        icon={IconType.BackMobile}
        iconSize={isBigScreen ? 44 : 12}
        testID="button_back"
        onPress={onBack}
      />
      {reel && mw.configuration.shareMediaEnabled && (
        <ReelAction
          icon={IconType.Share}
          iconSize={isBigScreen ? 32 : 20}
          testID="button_share"
          onPress={() => void share(reel)}
        />
      )}
    </View>
  );
}
