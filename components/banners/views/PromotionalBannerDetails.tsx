import {memo, type ReactNode} from 'react';
import {View, type StyleProp, type TextStyle, type ViewStyle} from 'react-native';
import {FocusParent} from '@/components/kit/focus';
import {ProgressBar} from '@/components/kit/media';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import type {Insets} from '@/components/kit/swimlanes';
import {TextType, ZelvoText} from '@/components/kit/text';
import {maxTileTags, TileIconsRow, useMediaTileIcons, useProgress} from '@/components/kit/tiles';
import {availableTileTags} from '@/components/kit/tiles/tags/mediaIcons';
import {TagSize} from '@/components/kit/tiles/tags/tagSizes';
import {isLiveEvent} from '@/foundation/domain';
import {useEventListener, useIsScreenFocused} from '@/foundation/hooks';
import {getMediaName, getShortestSynopsis} from '@/foundation/media';
import {isMobile, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {actionsMenuHorizontal} from '../bannerDimensions';
import {BannerChannel} from './BannerChannel';
import {PromotionalBannerActionsMenu, type ActionsMenuProps} from './PromotionalBannerActionsMenu';
import {usePromotionalBannerMetadata} from './usePromotionalBannerMetadata';

const {margins} = dimensions;
const defaultMargins = {
  title: margins.small,
  header: margins.large,
  metadata: margins.large,
  synopsis: margins.xLarge,
  progressBar: margins.xxLarge,
};
const tagSpacing = isMobile ? margins.small : margins.large;
const noIcons: [] = [];

const stylesUpdater = new StylesUpdater(({promotionalBanner, vodScreen}) =>
  createStyles({
    block: {flex: 1, pointerEvents: 'box-none'},
    header: {flexDirection: 'row', alignItems: 'center'},
    line: {flexDirection: 'row', alignItems: 'center'},
    rest: {flex: 1},
    actions: {justifyContent: 'space-between'},
    title: {color: vodScreen.promotionalBanner.details.text},
    metadata: {color: promotionalBanner.metadata.text},
    synopsis: {color: promotionalBanner.synopsis.text},
    progress: {width: isTablet ? 265 : '100%'},
    firstTag: {marginHorizontal: 0},
    tagsBeforeText: {marginStart: 0, marginEnd: tagSpacing},
  }),
);

interface Props extends ActionsMenuProps {
  style?: StyleProp<ViewStyle>;
  insets?: Insets | undefined;
  /** Of what follows the title and its lines. */
  containerStyle?: StyleProp<ViewStyle>;
  titleNumberOfLines?: number | undefined;
  titleTextType?: TextType | undefined;
  titleTextStyle?: StyleProp<TextStyle>;
  synopsisNumberOfLines?: number | undefined;
  synopsisTextType?: TextType | undefined;
  metadataTextType?: TextType | undefined;
  metadataTextStyle?: StyleProp<TextStyle>;
  verticalMargins?: Partial<typeof defaultMargins> | undefined;
  /** Only the title and the buttons are left. */
  isBlocked?: boolean | undefined;
  synopsisVisible?: boolean | undefined;
  progressBarVisible?: boolean | undefined;
  channelIconVisible?: boolean | undefined;
  tagsVisible?: boolean | undefined;
  /** Below the buttons. */
  children?: ReactNode;
}

/** The texts and buttons of one item of a banner. */
export const PromotionalBannerDetails = memo(function PromotionalBannerDetails(props: Props) {
  const {
    media,
    insets = {},
    isBlocked = false,
    actions,
    handlers,
    actionButtonStyle,
    staticallyFocused,
    focusable,
  } = props;
  const styles = useStyles(stylesUpdater);
  const gaps = {...defaultMargins, ...props.verticalMargins};
  const sides = {paddingStart: insets.left, paddingEnd: insets.right};
  const {metadata, metadataItems} = usePromotionalBannerMetadata(media);
  const {progress, updateProgress} = useProgress(media);
  useEventListener(
    PlayerEvent.BookmarkUpdate,
    updateProgress,
    mw.players.main,
    useIsScreenFocused().isScreenFocused,
  );
  const {mainMediaIcons} = useMediaTileIcons(media, progress, {
    includeIcons: noIcons,
    includeTags: availableTileTags,
    maxTags: maxTileTags,
    isBlocked,
    isActiveLiveEvent: isLiveEvent(media) && media.isNow,
  });
  const synopsis = !isBlocked && props.synopsisVisible ? getShortestSynopsis(metadata) : '';

  const metadataLine = !isBlocked && metadataItems !== '' && (
    <ZelvoText
      testID="promotional_banner_metadata"
      textType={
        props.metadataTextType ?? (isMobile ? TextType.SubscriptionDescription : TextType.SubheadMedium)
      }
      numberOfLines={1}
      style={[
        styles.metadata,
        isMobile ? styles.rest : sides,
        {marginBottom: gaps.metadata},
        props.metadataTextStyle,
      ]}
    >
      {metadataItems}
    </ZelvoText>
  );
  const progressBar = !isBlocked && props.progressBarVisible && progress > 0 && (
    <ProgressBar progress={progress} style={[styles.progress, {marginBottom: gaps.progressBar}]} />
  );

  return (
    <View
      testID="promotional_banner"
      style={[styles.block, {paddingTop: insets.top, paddingBottom: insets.bottom}, props.style]}
    >
      <View style={[styles.header, sides, {marginBottom: gaps.header}]}>
        {!isBlocked && props.channelIconVisible && <BannerChannel media={media} />}
        <View style={styles.rest}>
          <ZelvoText
            testID="promotional_banner_title"
            textType={props.titleTextType ?? (isMobile ? TextType.DialogTitle : TextType.Title)}
            numberOfLines={props.titleNumberOfLines ?? (isMobile ? 1 : 2)}
            style={[styles.title, {marginBottom: gaps.title}, props.titleTextStyle]}
          >
            {getMediaName(media, {showEpisodeTitle: mw.configuration.showEpisodeTitleInsteadOfSeriesTitle})}
          </ZelvoText>
          {isMobile && progressBar}
          <View style={styles.line}>
            {!isBlocked && props.tagsVisible && mainMediaIcons.tags.length > 0 && (
              <TileIconsRow
                mediaIcons={mainMediaIcons}
                tagsSize={isMobile ? TagSize.Small : TagSize.Big}
                tagsSpacing={tagSpacing}
                iconsSpacing={tagSpacing}
                style={styles.tagsBeforeText}
                firstTagStyle={styles.firstTag}
              />
            )}
            {isMobile && metadataLine}
          </View>
        </View>
      </View>
      {!isMobile && metadataLine}
      <FocusParent
        rememberLastFocused
        enterStrategy="byPriority"
        style={[styles.actions, props.containerStyle]}
      >
        <View style={sides}>
          {synopsis !== '' && (
            <ZelvoText
              testID="promotional_banner_synopsis"
              textType={props.synopsisTextType ?? (isMobile ? TextType.Toast : TextType.SubheadMedium)}
              numberOfLines={props.synopsisNumberOfLines ?? 3}
              style={[styles.synopsis, {marginBottom: gaps.synopsis}]}
            >
              {synopsis}
            </ZelvoText>
          )}
          {!isMobile && progressBar}
          <PromotionalBannerActionsMenu
            {...{media, actions, handlers, actionButtonStyle, staticallyFocused, focusable}}
            horizontal={actionsMenuHorizontal}
          />
        </View>
        {props.children && <FocusParent focusPriority={1}>{props.children}</FocusParent>}
      </FocusParent>
    </View>
  );
});
