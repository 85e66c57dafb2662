/*
 * Chooses the tabs from the type of the item and from what there is to show: recommendations for
 * titles and events, episodes for series, trailers and credits wherever they exist.
 * Recommendations that are still unknown get a placeholder, while a list known to be empty drops
 * the tab. The props meant for the episode section pass through to it unchanged.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {SuspenseFallback} from '@/components/kit/conditional/ZelvoSuspense';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {swimlaneItemHeight} from '@/components/kit/swimlanes/swimlaneSizes';
import {Tab, Tabs} from '@/components/kit/tabs/Tabs';
import {isEvent, isSeries, isTitle} from '@/foundation/domain';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import {EpisodeSectionPiccolo, type EpisodeSectionProps} from './episodes/EpisodeSectionPiccolo';
import {mediaDetailHorizontalMargin} from './mediaDetailMargins';
import {CastSection, getCredits} from './sections/CastSection';
import {RelatedRecommendationsView} from './sections/RelatedRecommendationsView';
import {TrailersSection} from './sections/TrailersSection';

const {margins} = dimensions;

/**
 * The fixed height of `related` serves both the placeholder and the loaded list, so the area keeps
 * its size when the recommendations arrive.
 */
const stylesUpdater = new StylesUpdater(({mediaDetailsScreen}) =>
  createStyles({
    area: {flexGrow: 1, paddingTop: margins.large, backgroundColor: mediaDetailsScreen.content.background},
    bar: {marginHorizontal: mediaDetailHorizontalMargin},
    related: {height: swimlaneItemHeight, marginVertical: margins.small},
  }),
);

/**
 * `seasons` is taken out of the inherited props and declared again below, because here it may be
 * left out.
 */
interface Props extends Omit<EpisodeSectionProps, 'seasons'> {
  media: MediaObject;
  /** Whose credits are shown. */
  castAndMoreTitle: MediaObject | undefined;
  trailers: readonly MediaObject[];
  /** Their tab has its place before they are known. */
  recommendations: readonly MediaObject[] | undefined;
  /**
   * When absent, the seasons of the series itself are shown. An empty list is kept as it is, since
   * only null and undefined fall back.
   */
  seasons?: readonly SeriesObject[] | undefined;
  onStartPlayback: (trailer: MediaObject) => void;
}

/** What follows the buttons on phones and tablets. */
export function MediaDetailTabsPiccolo({
  media,
  castAndMoreTitle,
  trailers,
  recommendations,
  seasons,
  onStartPlayback,
  ...section
}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // Worked out ahead of the tabs, because both the third tab and the cast section in it depend on
  // whether there are credits.
  const credits = getCredits(castAndMoreTitle);
  // The test `recommendations?.length !== 0` also holds for undefined. So undefined gives a tab
  // with a spinner, a list of three gives a tab with the list, and an empty list gives no tab. The
  // last tab needs trailers or credits, and each section in it is tested again: with credits but
  // no trailers it shows the cast alone.
  return (
    <View style={styles.area} testID="media_details_tabs">
      <Tabs activeUnderscore tabBarStyle={styles.bar}>
        {recommendations?.length !== 0 && (isTitle(media) || isEvent(media)) && (
          <Tab title={t('mediaDetails.related')}>
            {recommendations ? (
              <RelatedRecommendationsView recommendations={recommendations} style={styles.related} />
            ) : (
              <View style={styles.related}>
                <SuspenseFallback fullScreen />
              </View>
            )}
          </Tab>
        )}
        {isSeries(media) && (
          <Tab title={t('mediaDetails.episodes')}>
            <EpisodeSectionPiccolo {...section} seasons={seasons ?? media.seasons} />
          </Tab>
        )}
        {(trailers.length > 0 || credits.length > 0) && (
          <Tab title={t('mediaDetails.castAndMore')}>
            {trailers.length > 0 && (
              <TrailersSection
                items={trailers}
                onStartPlayback={onStartPlayback}
                contentLocation={section.contentLocation}
              />
            )}
            {credits.length > 0 && <CastSection credits={credits} />}
          </Tab>
        )}
      </Tabs>
    </View>
  );
}
