/*
 * Shows a match as a media tile, with the two things that differ from other tiles filled in: the
 * poster draws the teams, and the texts come from the competition name and useSportInfo. The rest
 * is left to the platform's tile, to which other props pass through.
 */
import {memo, useMemo} from 'react';
import {useFunction} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import type {LiveEventObject} from '@/mw/model/media/LiveEventObject';
import type {SportEventObject} from '@/mw/model/media/SportEventObject';
import {MediaTileBase, type MediaTileBaseProps} from '../media/MediaTileBase';
import {TagTypes} from '../tags/Tags';
import {MediaTilePiccolo, type MediaTilePiccoloProps} from '../touch/MediaTilePiccolo';
import {SportTeamsPoster} from './SportTeamsPoster';
import {useSportInfo} from './useSportInfo';

const defaultTags = [TagTypes.LiveBroadcastNow];
const Tile = isMobile ? MediaTilePiccolo : MediaTileBase;

type Props = Omit<MediaTileBaseProps & MediaTilePiccoloProps, 'media' | 'config'> & {
  media: LiveEventObject & {event: SportEventObject};
};

/** A match: its teams in the place of a poster. */
export const SportEventTile = memo(function SportEventTile({
  media,
  includeTags = defaultTags,
  renderMediaPoster,
  ...props
}: Props) {
  const renderTeams = useFunction(() => <SportTeamsPoster event={media.event} />);
  const infoSection = useSportInfo(media);
  const title = media.event.competitionName;
  // Kept between renders, so the tile gets a new config object only when the title or the info
  // section changes, as when the time left does.
  const config = useMemo(() => ({title, infoSection, hideChannelIcon: true}), [title, infoSection]);
  // The caller's props come first, so the fixed ones after them win.
  return (
    <Tile
      {...props}
      includeTags={includeTags}
      renderMediaPoster={renderMediaPoster ?? renderTeams}
      media={media}
      config={config}
      enlargementEnabled={false}
      previewPlaybackSupported={false}
    />
  );
});
SportEventTile.displayName = 'SportEventTile';
