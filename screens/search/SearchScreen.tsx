/*
 * Frames the search and picks its content by platform: the native search view on tvOS where it
 * exists, the form elsewhere. The results component is preloaded on mounting, ahead of the first
 * answers.
 */
import {useTranslation} from 'react-i18next';
import {STBMenuState} from '@/components/kit/contexts';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {useEffectOnce} from '@/foundation/hooks';
import {isDesktopBrowser, isPhone, isTVOS} from '@/foundation/platform';
import {hasSearchView} from '@/platform/searchView';
import {SearchResults} from './results/SearchResults';
import {SearchForm} from './SearchForm';

/**
 * Decided once when the module loads; the Apple TV code is imported only on demand.
 */
const Content =
  isTVOS && hasSearchView
    ? loadOnDemand<object>(async () => (await import('./AppleTVSearch')).AppleTVSearch)
    : SearchForm;

const stay = () => true;

export function SearchScreen() {
  const {t} = useTranslation();
  useEffectOnce(() => void SearchResults.preload());
  return (
    <ZelvoScreen
      testID="screen_search"
      showOperatorLogo={!isPhone}
      mobileHeaderProps={{title: t('search.search')}}
      menuState={isDesktopBrowser ? STBMenuState.Above : STBMenuState.Hidden}
      onBackButtonPressed={stay}
    >
      <Content />
    </ZelvoScreen>
  );
}

export default SearchScreen;
