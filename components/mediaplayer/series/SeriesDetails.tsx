/*
 * Draws the details of the playing episode, alone or with the episode strip and the offer of the
 * next one. The index in focus is derived on each render from the viewer's own choice or, failing
 * that, from the offered or playing episode. Moving along the strip sets that choice, which also
 * ends the offer; a change of type clears it.
 */
import {memo, useState} from 'react';
import {createStyles} from '@/components/kit/styling';
import {
  MediaDetailsTemplate,
  type MediaDetailsTemplateProps,
} from '@/components/mediaplayer/details/MediaDetailsTemplate';
import {MediaShortDetails} from '@/components/mediaplayer/details/MediaShortDetails';
import {useChangeEffect, useFunction} from '@/foundation/hooks';
import {Direction} from '@/foundation/ui/constants/directions';
import {dimensions} from '@/foundation/ui/dimensions';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {BingeButtons} from './BingeButtons';
import {EpisodeStrip} from './EpisodeStrip';

export enum SeriesDetailsType {
  /** The playing episode alone. */
  Overlay = 0,
  EpisodeList = 1,
  /** The list, on the next episode. */
  Binge = 2,
}

const styles = createStyles({details: {width: dimensions.playerMediaDetails.width}});

interface Props extends Pick<
  MediaDetailsTemplateProps,
  'media' | 'handlers' | 'overlayVisible' | 'purchases'
> {
  type: SeriesDetailsType;
  episodes: TitleObject[];
  bingeEpisode: TitleObject | undefined;
  contentLocation: ContentLocation | undefined;
}

/** The details area of big screens while an episode plays. */
export const SeriesDetails = memo(function SeriesDetails({
  type,
  episodes,
  bingeEpisode,
  contentLocation,
  ...panel
}: Props) {
  const {media, handlers} = panel;
  // Undefined until the viewer moves or presses a tile, which is how the code below tells a choice
  // from the default position.
  const [chosenIndex, setChosenIndex] = useState<number>();
  // Without the reset, an index chosen in the plain list would count as turning down an offer that
  // comes later.
  useChangeEffect(() => setChosenIndex(undefined), [type]);

  const offered = type === SeriesDetailsType.Binge ? bingeEpisode : undefined;
  // With episodes 1, 2 and 3, episode 1 playing and 2 offered, this gives index 1. An episode that
  // is not in the list gives -1, which becomes 0.
  const focusedIndex =
    chosenIndex ??
    Math.max(
      0,
      episodes.findIndex(({id}) => id === (offered ?? media).id),
    );
  // A step past either end finds no episode and leaves the choice as it was.
  const onScroll = useFunction((direction: Direction) => {
    const next = focusedIndex + (direction === Direction.Right ? 1 : -1);
    if (episodes[next]) setChosenIndex(next);
  });

  if (type === SeriesDetailsType.Overlay)
    return <MediaShortDetails media={media} focusable={false} style={styles.details} />;

  // Who has moved along the strip has turned the offer down. What must be bought first has the panel's own buttons.
  const isOffering = offered?.isPlayAllowed() && chosenIndex === undefined;
  // Pressing a tile only moves the focus to it; the template gets that episode as focusedMedia.
  return (
    <MediaDetailsTemplate
      {...panel}
      focusedMedia={episodes[focusedIndex]}
      onScroll={onScroll}
      strip={
        <EpisodeStrip
          {...{episodes, focusedIndex, contentLocation, onScroll}}
          onEpisodePress={setChosenIndex}
        />
      }
      bingeButtons={
        offered &&
        isOffering && (
          <BingeButtons
            title={offered}
            onBingeWatch={() => handlers.onWatch(offered)}
            onBingeBack={handlers.onBingeBack}
            onBuyPress={handlers.onBuyPress}
            onRentPress={handlers.onRentPress}
          />
        )
      }
    />
  );
});
