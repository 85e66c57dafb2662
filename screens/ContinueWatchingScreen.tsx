import {useTranslation} from 'react-i18next';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {CatalogueScreen} from './catalogue/CatalogueScreen';
import {useContinueWatchingList} from './catalogue/useContinueWatchingList';

const remove = (items: MediaObject[]) => mw.customer.getProfile().removeFromContinueWatchingList(items);

export function ContinueWatchingScreen() {
  const {t} = useTranslation();
  return (
    <CatalogueScreen
      {...useContinueWatchingList()}
      title={t('common.continueWatching')}
      contentLocation={ContentLocation.Other}
      removeHandler={mw.configuration.enabledContinueWatchingManagement ? remove : undefined}
    />
  );
}

export default ContinueWatchingScreen;
