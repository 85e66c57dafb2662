/*
 * Offers the fixed filters and the genres in a picker and stores the choice as the profile's
 * current channel list. The parent decides when it is mounted and learns through onClose that it
 * is done, but not which filter was chosen.
 */
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {ModalSelect} from '@/components/kit/pickers';
import {Log} from '@/foundation/core/log';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {constantFilters} from '../shared/EpgChannelListName';
import {toChannelListChoice} from './channelFilters';

/**
 * Spread into the picker on big screens only; elsewhere the picker keeps its own defaults.
 */
const dialog = {
  width: 760,
  maxRows: 8.5,
  swipeable: false,
  titleStyle: {marginTop: dimensions.margins.large},
};

/**
 * Catches its own errors, because the caller does not wait for the promise and nobody else would
 * handle a rejection.
 */
async function applyFilter(filter: string): Promise<void> {
  try {
    await mw.customer.getProfile().setCurrentChannelList(toChannelListChoice(filter));
  } catch (error) {
    Log.error('ChannelFilterSelect', 'Failed to set the channel list', error);
  }
}

interface Props {
  /** Names of fixed filters, and genres. */
  filters: readonly string[];
  selected: string | undefined;
  onClose: () => void;
}

/** Sets which channels the profile sees. */
export function ChannelFilterSelect({filters, selected, onClose}: Props) {
  const {t} = useTranslation();
  return (
    <ModalSelect
      title={t('epg.filter.popupTitle')}
      options={filters.map(value => ({
        key: value,
        value,
        label: constantFilters.has(value) ? t(`epg.filter.${value}`) : value,
      }))}
      value={selected}
      {...(isBigScreen && dialog)}
      selectedOptionIcon={IconType.Check}
      onChange={filter => {
        // The dialog closes at once, without waiting for the list to be stored.
        void applyFilter(filter);
        onClose();
      }}
      onClose={onClose}
    />
  );
}
