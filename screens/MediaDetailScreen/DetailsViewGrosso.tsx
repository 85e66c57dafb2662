import {useRef} from 'react';
import {useTranslation} from 'react-i18next';
import {Animated, View} from 'react-native';
import {useScreenInfo} from '@/components/kit/contexts';
import {ZelvoInteractiveController} from '@/components/kit/focus';
import {BackFocusParent} from '@/components/kit/focus/BackFocusParent';
import {ZelvoVerticalScrollView} from '@/components/kit/lists/basic';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {
  MediaDetailButtons,
  type MediaDetailButtonsHandle,
} from '@/components/mediadetails/buttons/MediaDetailButtons';
import {EpisodeRowGrosso} from '@/components/mediadetails/episodes/EpisodeRowGrosso';
import {SeasonPickerGrosso} from '@/components/mediadetails/episodes/SeasonPickerGrosso';
import {MediaInfoViewGrosso} from '@/components/mediadetails/info/MediaInfoViewGrosso';
import {CastSection, getCredits} from '@/components/mediadetails/sections/CastSection';
import {RelatedSectionGrosso} from '@/components/mediadetails/sections/RelatedSectionGrosso';
import {TrailersSection} from '@/components/mediadetails/sections/TrailersSection';
import {isSeries} from '@/foundation/domain';
import {FocusParent} from '@/foundation/focus';
import {useFunction} from '@/foundation/hooks';
import {isTV} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {DetailsPoster} from './DetailsPoster';
import type {DetailsViewProps} from './DetailsViewProps';
import {useDetailsScrolling} from './useDetailsScrolling';
import {useSeasonPicker} from './useSeasonPicker';

const {margins} = dimensions;

const stylesUpdater = new StylesUpdater(({mediaDetailsScreen}) =>
  createStyles({
    content: {overflow: 'hidden', backgroundColor: mediaDetailsScreen.poster.gradientCore},
    top: {flexGrow: 1, paddingTop: margins.xxLarge},
    // An item with little to show has its texts where the picture is dark.
    room: {flexGrow: 1},
    buttons: {marginTop: margins.xLarge},
    picker: {overflow: 'hidden', marginTop: margins.large},
    lastSection: {paddingBottom: margins.huge},
  }),
);

export function DetailsViewGrosso(props: DetailsViewProps) {
  const {media, info, buttons, series, recommendations = [], trailers, contentLocation} = props;
  const {selectedSeason, episodes, loadedEpisode} = series;
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const {height} = useScreenInfo().size;
  const hasRelated = recommendations.length > 0;
  const scrolling = useDetailsScrolling(hasRelated);
  const picker = useSeasonPicker();
  const buttonsRow = useRef<MediaDetailButtonsHandle>(null);
  const credits = getCredits(props.titleForCast);

  const closePicker = () => {
    buttonsRow.current?.focusSeasonButton();
    return picker.hide();
  };
  const selectEpisode = useFunction((episode: MediaObject) => {
    void picker.hide();
    series.selectEpisode(episode);
  });
  const leaveRelatedSection = () => {
    scrolling.onRelatedSectionClose();
    buttonsRow.current?.resetFocus();
    return true;
  };

  return (
    <ZelvoInteractiveController omitGeometryCaching>
      <ZelvoVerticalScrollView
        {...scrolling.scrollViewProps}
        focusable={false}
        bounces={false}
        showsVerticalScrollIndicator={false}
      >
        <View
          style={[styles.content, {minHeight: isTV && hasRelated ? 2 * height : height}]}
          testID="screen_media_details"
        >
          <DetailsPoster media={media} />
          <FocusParent
            debugName="MediaDetails.TopContentSection"
            enterStrategy="byPriority"
            focusPriority={1}
            onReady={scrolling.onTopSectionReady}
            onFocusEnter={scrolling.onTopSectionEnter}
            onFocusEscape={scrolling.onTopSectionEscape}
            style={[styles.top, !hasRelated && styles.lastSection]}
          >
            {!isSeries(media) && <View style={styles.room} />}
            <FocusParent
              rememberLastFocused
              debugName="MediaDetails.TopContentSection.InfoAndActions"
              enterStrategy="byPriority"
              focusPriority={1}
              onFocusEnter={scrolling.scrollToTop}
            >
              <MediaInfoViewGrosso {...info} />
              <MediaDetailButtons
                {...buttons}
                ref={buttonsRow}
                selectedSeason={selectedSeason}
                isSelectSeasonButtonLoading={series.loading === 'season'}
                hasTVPreferredFocus={!loadedEpisode}
                onSelectSeasonPress={picker.isVisible ? closePicker : picker.show}
                style={styles.buttons}
              />
            </FocusParent>
            {picker.isVisible && isSeries(media) && selectedSeason && (
              <Animated.View style={[styles.picker, {height: picker.height}]}>
                <SeasonPickerGrosso
                  seasons={media.seasons.length > 0 ? media.seasons : [selectedSeason]}
                  initialSeason={selectedSeason}
                  onSelected={season => series.selectSeason(season, closePicker())}
                  onClose={closePicker}
                />
              </Animated.View>
            )}
            {episodes && episodes.length > 0 && (
              <FocusParent onFocusEnter={scrolling.scrollToTop}>
                <EpisodeRowGrosso
                  key={selectedSeason?.id}
                  episodes={episodes}
                  selectedEpisodeId={series.selectedEpisodeId}
                  playableEpisodeId={props.playableEpisodeId}
                  onEpisodeTileFocus={selectEpisode}
                  onEpisodeTilePress={props.onEpisodePress}
                  contentLocation={contentLocation}
                />
              </FocusParent>
            )}
            {credits.length > 0 && <CastSection title={t('mediaDetails.castAndCrew')} credits={credits} />}
            {trailers.length > 0 && (
              <TrailersSection
                items={trailers}
                onStartPlayback={props.onStartPlayback}
                onFocusEnter={scrolling.scrollToHeaderBottom}
                contentLocation={contentLocation}
              />
            )}
          </FocusParent>
          {hasRelated && (
            <BackFocusParent onBack={leaveRelatedSection}>
              <RelatedSectionGrosso
                recommendations={recommendations}
                buttonAnimatedOpacity={scrolling.seeMoreOpacity}
                onOpen={scrolling.onRelatedSectionOpen}
                onClose={scrolling.onRelatedSectionClose}
                onContentParentReady={scrolling.onRelatedSectionReady}
              />
            </BackFocusParent>
          )}
        </View>
      </ZelvoVerticalScrollView>
    </ZelvoInteractiveController>
  );
}
