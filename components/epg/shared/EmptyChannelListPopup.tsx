/*
 * Decides whether an empty channel list deserves an explanation and, if so, shows a popup whose
 * closing resets the list. The popup has no visibility state: it is there as long as the
 * conditions hold and goes when the list type, the channels or the profile no longer meet them.
 * The popup itself is exported too, and knows nothing of channel lists.
 */
import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {useChannelList} from '@/components/kit/mwHooks/useChannelList';
import {Popup, popupNegativeActions} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {ChannelListType} from '@/foundation/domain';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PostProcessors} from '@/i18n';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';

const {xLarge, xxxLarge, xxxxLarge} = dimensions.margins;
/**
 * Big screens get wide padding around the content, while other devices keep the popup's own and
 * put more space below the subtitle.
 */
const styles = createStyles({
  content: isBigScreen ? {paddingHorizontal: 2 * xxxxLarge, paddingVertical: 2 * xxxLarge} : {},
  subtitle: {marginBottom: isBigScreen ? 0 : xxxLarge},
  title: {marginBottom: isBigScreen ? 2 * xLarge : xxxLarge},
});
/**
 * Passed as translation options, so the capitals are made during translation. Only the title and
 * subtitle use it; the label of the button is left as translated.
 */
const letterCase = isBigScreen ? {postProcess: PostProcessors.ToUpperCase} : {};

/**
 * Always visible once mounted, so the caller shows and hides it by rendering it or not.
 */
export const EmptyFavoritesChannelsPopup = memo(function EmptyFavoritesChannelsPopup({
  onClose,
}: {
  onClose: () => void;
}) {
  const {t} = useTranslation();
  return (
    <Popup
      visible
      title={t('emptyFavoritesChannelsPopup.title', letterCase)}
      titleType={TextType.EmptyFavoritesChannelsPopupTitle}
      titleStyle={styles.title}
      subtitle={t('emptyFavoritesChannelsPopup.subtitle', letterCase)}
      subtitleType={TextType.EmptyFavoritesChannelsPopupSubtitle}
      subtitleStyle={styles.subtitle}
      actions={popupNegativeActions}
      negativeLabel={t('emptyFavoritesChannelsPopup.close')}
      width={isBigScreen ? 1300 : undefined}
      containerStyle={styles.content}
      onClose={onClose}
    />
  );
});
EmptyFavoritesChannelsPopup.displayName = 'EmptyFavoritesChannelsPopup';

/** Leads back to all channels when the viewer has chosen his favourites and has none. */
export function EmptyChannelListPopup({channels}: {channels?: readonly ChannelObject[] | undefined}) {
  const {channelList, reset} = useChannelList();
  // An unread list of favourites says nothing.
  const isKnown = mw.customer.currentProfile?.favoriteChannels !== undefined;
  // Channels that are still undefined do not count as empty, so nothing flashes up while they
  // load. With favourites chosen, a list of length 0 and the profile's favourites read, the popup
  // appears; if any one of these is missing, it does not.
  const isEmpty = channelList.type === ChannelListType.Favorites && channels?.length === 0 && isKnown;
  // The promise of the reset is deliberately not awaited. The popup closes through the changed
  // list, not through the press itself.
  return isEmpty ? <EmptyFavoritesChannelsPopup onClose={() => void reset()} /> : null;
}
EmptyChannelListPopup.displayName = 'EmptyChannelListPopup';
