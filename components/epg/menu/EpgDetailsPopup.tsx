/*
 * Shows a card in a modal with the poster of an event on one side, and its title, tags,
 * particulars and action buttons on the other. The caller owns the visibility, the list of actions
 * and the loading flag; this code only draws them and reports closing. Parental control is asked
 * once for the event, and the answer governs the picture, the tags and whether the particulars
 * appear at all.
 */
import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {useParentalControl} from '@/components/kit/parentalControl/useParentalControl';
import {Modal} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {
  eventDateString,
  getEventTimeInfo,
  MediaPicture,
  prepareEventIcons,
  TagTypes,
  TileIconsRow,
} from '@/components/kit/tiles';
import {formatGenres} from '@/foundation/core/functions';
import {useRtl, useScreenInfo} from '@/foundation/hooks';
import {pictureFilters} from '@/foundation/domain';
import {getShortestSynopsis, getSportTeamsInfo} from '@/foundation/media';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {EventObject} from '@/mw/model/media/EventObject';
import {useEventPoster} from '../shared/useEventPoster';
import type {EpgMenuPopupProps} from './EpgMenuAction';
import {EpgMenuButtons} from './EpgMenuButtons';

const {margins, popup} = dimensions;
/**
 * The same size sets the height of the card and the frame of the poster, so that the picture fills
 * the card from top to bottom.
 */
const posterSize = dimensions.pictures.epgPopup;
const posterFilters = [pictureFilters.fillBlur];
/**
 * Only these tags can appear beside the title. The list of icons is passed empty, so the row holds
 * tags alone.
 */
const includeTags = [TagTypes.New, TagTypes.LiveBroadcastNow, TagTypes.LiveBroadcastFuture];

/**
 * The poster rounds only its start corners, to match the card, and clips the picture to them. In
 * the line of particulars, the time and date keep their width, while the genres may shrink when
 * space runs out.
 */
const stylesUpdater = new StylesUpdater(
  ({
    epgScreen: {
      grid: {detailsPopup},
    },
  }) =>
    createStyles({
      overlay: {alignItems: 'center'},
      card: {
        flexDirection: 'row',
        width: '100%',
        height: posterSize.height,
        borderRadius: popup.radius,
        backgroundColor: detailsPopup.background,
      },
      poster: {
        ...posterSize,
        borderTopStartRadius: popup.radius,
        borderBottomStartRadius: popup.radius,
        overflow: 'hidden',
      },
      details: {
        flex: 1,
        justifyContent: 'space-between',
        paddingHorizontal: margins.xLarge,
        paddingVertical: margins.medium,
      },
      line: {flexDirection: 'row', alignItems: 'center', columnGap: margins.xsmall},
      text: {flexShrink: 1, color: detailsPopup.text},
      info: {flexShrink: 0, color: detailsPopup.subtitle},
      shrinking: {flexShrink: 1},
    }),
);

/**
 * Big screens use a fixed width. Elsewhere, the width for the orientation is capped by the window
 * less a margin on either side: with a table width of 700, a window of 600 and margins of 5, the
 * result is 590.
 */
function useWidth(): number {
  const {size, orientation} = useScreenInfo();
  const {bigScreen, tabletLandscape, tabletPortrait} = dimensions.epg.detailsPopup.width;
  return isBigScreen
    ? bigScreen
    : Math.min(orientation.isLandscape ? tabletLandscape : tabletPortrait, size.width - 2 * margins.xsmall);
}

/**
 * The caller mounts this only for an event that is not blocked, so there is no check in here.
 * Whatever must stay hidden behind parental control belongs in this component and not in the card
 * around it.
 */
function Particulars({event}: {event: EventObject}) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // An empty date is left out together with the separator before it, and the genres likewise, so
  // the line never ends in a stray bar. With both missing, only the time remains.
  const date = eventDateString(event.start, t);
  const genres = formatGenres(event.title.metadata.genres);
  // Shared by all pieces of the line. The genres override the style afterwards, so their own style
  // prop has to follow the spread.
  const info = {textType: TextType.Body1, numberOfLines: 1, style: styles.info};
  return (
    <>
      <View style={styles.line}>
        <ZelvoText {...info} testID="air_time">
          {getEventTimeInfo(event, useRtl())}
        </ZelvoText>
        {date ? (
          <>
            <ZelvoText {...info}>{' | '}</ZelvoText>
            <ZelvoText {...info}>{date}</ZelvoText>
          </>
        ) : null}
        {genres ? (
          <>
            <ZelvoText {...info}>{' | '}</ZelvoText>
            <ZelvoText {...info} style={[styles.info, styles.shrinking]} testID="genres">
              {genres}
            </ZelvoText>
          </>
        ) : null}
      </View>
      <ZelvoText textType={TextType.Body1} numberOfLines={2} style={styles.text} testID="description">
        {getShortestSynopsis(event.title.metadata)}
      </ZelvoText>
    </>
  );
}

/** The event menu of tablets and big screens. */
export const EpgDetailsPopup = memo(function EpgDetailsPopup({
  event,
  actions,
  visible,
  loading,
  onClose,
}: EpgMenuPopupProps) {
  const styles = useStyles(stylesUpdater);
  // The title and the teams are drawn whatever this says; the particulars vanish when it is true.
  const isBlocked = useParentalControl().isMediaBlocked(event);
  const poster = useEventPoster(event, posterSize, posterFilters);
  // The teams get a line of their own only if they differ from the title, as otherwise the same
  // words would stand there twice.
  const teams = getSportTeamsInfo(event);
  return (
    <Modal
      {...{visible, onClose}}
      style={styles.overlay}
      contentStyle={{width: useWidth()}}
      testID="modal_epg_details"
    >
      <View style={styles.card}>
        <View style={styles.poster}>
          <MediaPicture source={poster} mediaType={event.getType()} isBlocked={isBlocked} />
        </View>
        <View style={styles.details}>
          <View>
            <View style={styles.line}>
              <ZelvoText textType={TextType.Title4} numberOfLines={1} style={styles.text} testID="title">
                {event.name}
              </ZelvoText>
              <TileIconsRow
                mediaIcons={prepareEventIcons(event, {isBlocked, includeTags, includeIcons: []})}
              />
            </View>
            {teams && teams !== event.name ? (
              <ZelvoText textType={TextType.SportTeams} numberOfLines={1} style={styles.text}>
                {teams}
              </ZelvoText>
            ) : null}
            {!isBlocked && <Particulars event={event} />}
          </View>
          <EpgMenuButtons {...{actions, loading}} />
        </View>
      </View>
    </Modal>
  );
});
// The name is set on the memo wrapper itself, so that developer tools show it.
EpgDetailsPopup.displayName = 'EpgDetailsPopup';
