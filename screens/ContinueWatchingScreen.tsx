import {useTranslation} from 'react-i18next';
import {useScreenData} from '@/components/kit/data';
import {useContinueWatchingList, useCurrentProfile} from '@/components/kit/mwHooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {CatalogueScreen} from './catalogue/CatalogueScreen';

const remove = (items: MediaObject[]) => mw.customer.getProfile().removeFromContinueWatchingList(items);

export function ContinueWatchingScreen() {
  const {t} = useTranslation();
  const list = useContinueWatchingList();
  const profile = useCurrentProfile();
  const {isLoading, error, reload} = useScreenData(
    async () => profile?.getFullContinueWatchingList(),
    [profile],
  );
  return (
    <CatalogueScreen
      data={list}
      loading={isLoading}
      onRetry={error && (() => void reload())}
      title={t('common.continueWatching')}
      contentLocation={ContentLocation.Other}
      removeHandler={mw.configuration.enabledContinueWatchingManagement ? remove : undefined}
    />
  );
}

export default ContinueWatchingScreen;
