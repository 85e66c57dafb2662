/*
 * Shows the household's profiles in a carousel, with an offer to add one in front when the current
 * profile is the main one. The carousel stays invisible under a spinner until it has reported its
 * rendering and no picture of a listed item is pending, and again while a profile switch is
 * running. Tiles report their pictures to useFirstDrawing, and presses go to the add callback or
 * to useProfileSwitch.
 */
import {useMemo, useRef, useState} from 'react';
import {ActivityIndicator, StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {
  useCurrentAvatar,
  useCurrentProfile,
  useProfileProperties,
  useProfilesList,
} from '@/components/kit/mwHooks';
import {
  isProfileDataType,
  ProfileSwitcherActionType,
  type ProfileSwitcherItem,
} from '@/components/kit/profiles';
import {useProfileSwitch} from '@/components/kit/profiles/useProfileSwitch';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {Log} from '@/foundation/core/log';
import {isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {AnimatedCarousel} from './AnimatedCarousel';
import {ProfileSwitcherTile, tileSize} from './ProfileSwitcherTile';

const TAG = 'AnimatedProfileSwitcher';
const {margins} = dimensions;
/**
 * On tablets the extra width becomes the gap between tiles; on phones an item is exactly as wide
 * as its tile.
 */
const itemWidth = tileSize + (isTablet ? margins.xLarge : 0);
const itemHeight = tileSize + margins.xxLarge;

const stylesUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({unseen: {opacity: 0}, spinnerColor: defaultColors.spinner.default}),
);

/**
 * The add offer is a plain string and serves as its own key. The same key marks the selected tile
 * and tracks pending pictures, so it has to be unique within the list.
 */
const getKey = (item: ProfileSwitcherItem): string => (isProfileDataType(item) ? item.id : item);

/** Over once the carousel has first been drawn with all its pictures. */
function useFirstDrawing(items: readonly ProfileSwitcherItem[]) {
  // Goes from false to true once and never back, so later picture changes do not bring the spinner
  // back.
  const [isDrawn, setDrawn] = useState(false);
  // Kept in refs, as is the pending set, so that reports from the tiles cause no rendering of
  // their own; only setDrawn does.
  const isRendered = useRef(false);
  const pending = useRef(new Set<string>());
  const settle = (event: string) => {
    Log.debug(TAG, event);
    // Looks at listed items only, so a profile removed while its picture was pending cannot hold
    // up the drawing. With profiles a and b listed and only c still pending, the drawing counts as
    // done.
    if (isRendered.current && !items.some(item => pending.current.has(getKey(item)))) setDrawn(true);
  };
  return {
    isDrawn,
    // A picture has to be reported as pending before this call to be waited for; otherwise the
    // drawing is settled without it.
    onRendered: () => {
      isRendered.current = true;
      settle('onRendered');
    },
    getAvatarListeners: (key: string) => ({
      onAvatarPending: () => {
        pending.current.add(key);
        settle('onAvatarPending');
      },
      onAvatarReady: () => {
        pending.current.delete(key);
        settle('onAvatarReady');
      },
    }),
  };
}

interface Props {
  /**
   * Without it, pressing the add tile does nothing.
   */
  onAddNewPress?: (() => void) | undefined;
  /**
   * Told about profile switches only, not about the wait for the first drawing.
   */
  onLoading?: ((loading: boolean) => void) | undefined;
  style?: StyleProp<ViewStyle>;
  /**
   * Applied after the fill style, so it can move the spinner away from the middle of the whole
   * area.
   */
  loadingIndicatorStyle?: StyleProp<ViewStyle>;
}

/** The profiles of the household at the top of the settings of phones and tablets. */
export function AnimatedProfileSwitcher({onAddNewPress, onLoading, style, loadingIndicatorStyle}: Props) {
  const styles = useStyles(stylesUpdater);
  const profiles = useProfilesList();
  const current = useCurrentProfile();
  // The current profile's name and picture change in place.
  useProfileProperties();
  useCurrentAvatar();
  // While no current profile is known, nothing can be added.
  const canAdd = current?.isMain ?? false;
  // The offer takes index 0 and moves the first profile to index 1, which is why the carousel
  // starts at 1 when adding is allowed. Memoized because the carousel reports a rendering for each
  // new array.
  const items = useMemo(
    () => (canAdd ? [ProfileSwitcherActionType.AddNew, ...profiles] : profiles),
    [canAdd, profiles],
  );
  const {isDrawn, onRendered, getAvatarListeners} = useFirstDrawing(items);
  const [isSwitching, setSwitching] = useState(false);
  const {switchProfile, renderModal} = useProfileSwitch({
    onLoading: loading => {
      Log.debug(TAG, `onPress: set loading ${loading}`);
      setSwitching(loading);
      onLoading?.(loading);
    },
  });
  // The result is not used here; the tiles are drawn from useProfilesList.
  useScreenData(() => mw.customer.refreshProfiles());

  // An add offer has no id and must be sorted out first. The current profile is only logged, so
  // pressing it starts no switch.
  const press = (item: ProfileSwitcherItem) => {
    if (!isProfileDataType(item)) onAddNewPress?.();
    else if (item.id === current?.id) Log.debug(TAG, 'There is no need to select the same profile');
    else void switchProfile(item.id);
  };
  // Hides the carousel by opacity instead of unmounting it: it has to be laid out to learn its
  // width and report its rendering, without which isDrawn would stay false.
  const isLoading = isSwitching || !isDrawn;
  return (
    <View style={style}>
      <View style={isLoading && styles.unseen}>
        <AnimatedCarousel<ProfileSwitcherItem>
          data={items}
          getKey={getKey}
          itemSize={itemWidth}
          itemHeight={itemHeight}
          initialSelectedIndex={canAdd ? 1 : 0}
          onRendered={onRendered}
          renderItem={item => (
            <ProfileSwitcherTile
              data={item}
              selected={getKey(item) === current?.id}
              onPress={() => press(item)}
              {...getAvatarListeners(getKey(item))}
            />
          )}
        />
      </View>
      {isLoading && (
        <ActivityIndicator
          size="large"
          color={styles.spinnerColor}
          style={[StyleSheet.absoluteFill, loadingIndicatorStyle]}
        />
      )}
      {renderModal()}
    </View>
  );
}
