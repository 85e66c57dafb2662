/*
 * Shows the details of one item as a column: header, then optional synopsis, progress bar and the
 * caller's children. Metadata is derived from `media` on each render, and its absence alone
 * decides between spinner and content. The flags merely leave parts out, so the same view serves a
 * full page and the small box of the series modal.
 */
import type {ReactNode} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import {ProgressBar} from '@/components/kit/media';
import {createStyles} from '@/components/kit/styling';
import {getMetadataFromMedia} from '@/foundation/media';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ActivityIndicatorContainer} from './ActivityIndicatorContainer';
import {InfoHeader} from './InfoHeader';
import {Synopsis} from './Synopsis';

/**
 * The minimum height holds the place of the content while only the spinner is there. The caller's
 * style comes last and wins, as in the modal, which replaces the width of 814 with 100%.
 */
const styles = createStyles({
  view: {width: 814},
  loading: {minHeight: 177},
  // The picture beside it has room for the end of a long title; the modal's episodes have none.
  longTitle: {marginEnd: -120},
  progress: {marginTop: dimensions.margins.xxLarge},
});

/**
 * The props of the "More" button travel through the synopsis, so with `showSynopsis` false they
 * have no effect.
 */
interface Props {
  /** Until there is one, a spinner. */
  media: MediaObject | undefined;
  mediaBlocked?: boolean | undefined;
  playbackProgress?: number | undefined;
  showSynopsis?: boolean | undefined;
  showMoreInfoButton?: boolean | undefined;
  showProgressBar?: boolean | undefined;
  showSeasonTitle?: boolean | undefined;
  /** Of the "More" button. */
  focusPriority?: number | undefined;
  style?: StyleProp<ViewStyle>;
  /**
   * Rendered even while there is no media, but inside the faded content, so they are mounted and
   * invisible until the metadata is there.
   */
  children?: ReactNode;
}

export function InfoView(props: Props) {
  // These defaults apply to undefined only; a part is hidden by an explicit false.
  const {
    media,
    mediaBlocked,
    showMoreInfoButton,
    focusPriority,
    showSynopsis = true,
    showProgressBar = true,
  } = props;
  const metadata = media && getMetadataFromMedia(media);
  return (
    <ActivityIndicatorContainer
      loading={!metadata}
      style={[styles.view, !metadata && styles.loading, props.style]}
    >
      {media && metadata && (
        <>
          <InfoHeader
            {...{media, metadata}}
            showSeasonTitle={props.showSeasonTitle}
            style={showSynopsis && styles.longTitle}
          />
          {showSynopsis && (
            <Synopsis {...{media, metadata, mediaBlocked, showMoreInfoButton, focusPriority}} />
          )}
          {showProgressBar && (
            <ProgressBar
              progress={props.playbackProgress}
              mediaBlocked={mediaBlocked}
              style={styles.progress}
            />
          )}
        </>
      )}
      {props.children}
    </ActivityIndicatorContainer>
  );
}
