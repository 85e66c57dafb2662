/*
 * Lists the showings as options of a modal select, with the hours as the label, the channel logo
 * and icons before it and the date below. Each option carries its whole item as the value, and the
 * render callbacks read from there what the label lacks. Picking an option hands its event to
 * choose, which opens the details and then calls onClose.
 */
import {useMemo} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ModalSelect} from '@/components/kit/pickers';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {ChannelIcon} from '../channels/ChannelIcon';
import {ChannelIconSizeType, ChannelIconType, getChannelIconSize} from '../channels/channelIconSizes';
import {minTagWidth} from '../tags/tagSizes';
import {TileIconsRow} from '../tags/TileIconsRow';
import type {EventItem, EventSelectorContentProps} from './EventItem';
import {useChooseEvent} from './useChooseEvent';

const {medium, small, xsmall} = dimensions.margins;

/**
 * The option is as high as the small logo, and the part before the label fills that height so that
 * logo and icons are centred in it. The minimum width of the icons keeps the label from moving
 * towards the logo when the icons take less room than a tag.
 */
const stylesUpdater = new StylesUpdater(({tile}) =>
  createStyles({
    option: {height: getChannelIconSize(ChannelIconSizeType.S), marginVertical: xsmall},
    before: {flexDirection: 'row', alignItems: 'center', height: '100%'},
    icons: {marginStart: small, minWidth: minTagWidth},
    /** Under the label. */
    date: {alignSelf: 'flex-start', marginHorizontal: medium, color: tile.description.color},
  }),
);

/** For touch: a list in a sheet. */
export function EventSelectorContentPiccolo(props: EventSelectorContentProps) {
  const {items, onClose} = props;
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const choose = useChooseEvent(props);
  // The event's id serves as the key, so the ids must differ within one list. The styles are a
  // dependency because each option holds a style taken from them.
  const options = useMemo(
    () =>
      items.map(item => ({
        key: item.event.id,
        value: item,
        label: item.hours,
        style: styles.option,
        buttonTextType: TextType.EventSelectorTitle,
      })),
    [items, styles],
  );
  return (
    <ModalSelect<EventItem>
      swipeable
      title={t('common.selectEvent')}
      options={options}
      onClose={onClose}
      onChange={({event}) => choose(event)}
      renderOptionIcon={({event, mediaIcons}) => (
        <View style={styles.before}>
          <ChannelIcon
            channelId={event.channelId}
            type={ChannelIconType.Primary}
            size={ChannelIconSizeType.S}
          />
          <TileIconsRow mediaIcons={mediaIcons} style={styles.icons} />
        </View>
      )}
      renderButtonChild={({date}) =>
        date ? (
          <ZelvoText numberOfLines={1} textType={TextType.EventSelectorSubtitle} style={styles.date}>
            {date}
          </ZelvoText>
        ) : null
      }
    />
  );
}
