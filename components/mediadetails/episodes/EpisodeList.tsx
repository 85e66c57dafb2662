/*
 * Renders the episodes as rows with separators and holds what the rows share: one player launcher,
 * one entitlement check and one popup with further actions. A press on a row goes to `play`, which
 * prefers a playable download and otherwise streams after the entitlement check. The more-actions
 * button of a title stores that title in the state, which opens the popup for it.
 */
import {Fragment, useState} from 'react';
import {useLazyEntitlementCheck} from '@/components/entitlement/useLazyEntitlementCheck';
import {MobileMediaTile, MobileMediaTileType} from '@/components/kit/grids';
import {Separator} from '@/components/kit/images';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {isTitle} from '@/foundation/domain';
import {useFunction, useSafeAwait} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Product} from '@/mw/model/media/Product';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {findDownload} from '../downloads/findDownload';
import {usePlayerLauncher} from '../launcher/usePlayerLauncher';
import {mediaDetailHorizontalMargin} from '../mediaDetailMargins';
import {EpisodeMoreActionsPopup} from './EpisodeMoreActionsPopup';
import {EpisodeTile} from './EpisodeTile';

/**
 * The styles depend on the theme's label colour, so they go through an updater and are read with
 * `useStyles` inside the component.
 */
const stylesUpdater = new StylesUpdater(({mediaDetailsScreen}) =>
  createStyles({
    separator: {
      marginHorizontal: mediaDetailHorizontalMargin,
      opacity: dimensions.opacity.xxxxlow,
      backgroundColor: mediaDetailsScreen.label,
    },
  }),
);

const EpisodeSeparator = () => <Separator horizontal style={useStyles(stylesUpdater).separator} />;

export interface EpisodeListProps {
  episodes: readonly MediaObject[];
  /**
   * Called from the popup with the title and the products on offer; the purchase itself is up to
   * the owner of the list.
   */
  onPurchase: (title: TitleObject, products: readonly Product[]) => void;
  contentLocation?: ContentLocation | undefined;
}

/** The episodes of a season as rows; the screen's own scroll view moves them. */
export function EpisodeList({episodes, onPurchase, contentLocation}: EpisodeListProps) {
  const {startPlayback, renderPlayerLauncherComponent} = usePlayerLauncher();
  const {checkEntitlement, renderNotEntitledErrorPopup} = useLazyEntitlementCheck();
  const safeAwait = useSafeAwait();
  // Doubles as the popup's open state: it is mounted while an episode is set and removed when
  // `onClose` clears it.
  const [mediaWithActions, setMediaWithActions] = useState<MediaObject | undefined>(undefined);

  // Used by both kinds of row, so titles and other media start by the same rules.
  const play = useFunction(async (media: MediaObject) => {
    const download = await safeAwait(findDownload(media));
    // A playable download starts without the entitlement check. One that exists but is not
    // playable, such as an unfinished one, falls through to the check and is played from the media
    // itself.
    if (download?.isPlayable) return startPlayback({source: download, contentLocation});
    // A title from a list does not know its bookmark.
    if (await checkEntitlement(media))
      await startPlayback({source: media, contentLocation, refreshBookmark: isTitle(media)});
  });

  // Titles get a tile with a button for more actions; other media get the general mobile tile,
  // which has no way to open the popup here. The launcher, the error popup and the actions popup
  // stand once after the rows instead of once per episode.
  return (
    <>
      {episodes.map(media => (
        <Fragment key={media.id}>
          <EpisodeSeparator />
          {isTitle(media) ? (
            <EpisodeTile media={media} onPosterPress={play} onMoreActionsPress={setMediaWithActions} />
          ) : (
            <MobileMediaTile
              media={media}
              tileType={MobileMediaTileType.Episode}
              contentLocation={contentLocation}
              onStartPlayback={play}
            />
          )}
        </Fragment>
      ))}
      {renderPlayerLauncherComponent()}
      {renderNotEntitledErrorPopup()}
      {mediaWithActions && (
        <EpisodeMoreActionsPopup
          media={mediaWithActions}
          onPurchasePress={onPurchase}
          onClose={() => setMediaWithActions(undefined)}
        />
      )}
    </>
  );
}
