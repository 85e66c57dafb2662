import {View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {getCredits} from '@/components/mediadetails/sections/CastSection';
import {useComparedMemo} from '@/foundation/hooks';
import {getMediaTitle} from '@/foundation/media';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {CreditsSwimlane} from '../views/CreditsSwimlane';
import {InfoView} from '../views/InfoView';
import {MediaLane} from '../views/MediaLane';
import {Poster} from '../views/Poster';
import {TabsNavigator} from '../views/TabsNavigator';
import type {SectionProps} from './InfoSection';
import {sectionBottomMargin, sectionHorizontalMargin, sectionStyles} from './sectionLayout';

const styles = createStyles({
  // The lanes reach the edges of the screen, and the bottom of it.
  tabs: {
    marginTop: dimensions.margins.xxxLarge,
    marginHorizontal: -sectionHorizontalMargin,
    marginBottom: -sectionBottomMargin,
  },
  poster: {position: 'absolute', end: 0, top: 0},
});

const noTrailers: readonly MediaObject[] = [];
const getTrailers = (media: MediaObject | undefined) => getMediaTitle(media)?.trailers ?? noTrailers;

export const canDisplayExtrasSection = (
  recommendations: readonly MediaObject[],
  media: MediaObject | undefined,
): boolean => getCredits(media).length > 0 || getTrailers(media).length > 0 || recommendations.length > 0;

/** Cast, trailers and recommendations, each in a tab. */
export function ExtrasSection({data, handlers, hasBackground, transitionStateChangeNotifier}: SectionProps) {
  const {media, mediaBlocked, recommendations, contentLocation} = data;
  // The item is read anew at every return; its lanes stay where they are.
  const {credits, trailers} = useComparedMemo(
    () => ({credits: getCredits(media), trailers: getTrailers(media)}),
    [media?.id],
  );
  const tabsConfigs = [
    credits.length > 0 && {
      label: 'newMediaDetails.castAndCrew',
      content: <CreditsSwimlane credits={credits} />,
    },
    trailers.length > 0 && {
      label: 'newMediaDetails.extras',
      content: (
        <MediaLane
          debugName="TrailersSwimlane"
          testID="swimlane_trailers"
          items={trailers}
          contentLocation={contentLocation}
          onPress={handlers.startPlayback}
        />
      ),
    },
    recommendations.length > 0 && {
      label: 'newMediaDetails.moreLikeThis',
      content: (
        <MediaLane
          debugName="RecommendationsSwimlane"
          testID="swimlane_related"
          items={recommendations}
          contentLocation={ContentLocation.Recommendations}
        />
      ),
    },
  ].filter(tab => tab !== false);

  return (
    <View style={sectionStyles.content}>
      <InfoView {...{media, mediaBlocked}} showMoreInfoButton showProgressBar={false} />
      <TabsNavigator tabsConfigs={tabsConfigs} style={styles.tabs} />
      {media && !hasBackground && (
        <Poster
          {...{media, transitionStateChangeNotifier}}
          size={dimensions.pictures.newDetailPage.extrasSectionPoster}
          style={styles.poster}
        />
      )}
    </View>
  );
}
