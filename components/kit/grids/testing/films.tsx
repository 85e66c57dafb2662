/*
 * Gives grid tests a catalogue of 300 films and a screen to render in. The films are installed
 * first, since the content drawn by the screen helper reads them through the shared middleware
 * object. The mocks for content and navigation are exported so that tests can look at their calls;
 * being module-wide, they collect calls across tests until cleared.
 */
import {NavigationContext, type NavigationProp, type ParamListBase} from '@react-navigation/native';
import type {ReactNode} from 'react';
import {View} from 'react-native';
import {vi} from 'vitest';
import {installCatalogue} from '@/components/catalogue/installCatalogue';
import {FocusLayer, FocusLayerManager} from '@/components/kit/focus';
import {PortalManager} from '@/components/kit/portals';
import {Metadata, TitleType} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import type {PlayerEvents} from '@/mw/playback/PlayerEvents';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';

export const films = Array.from(
  {length: 300},
  (_, index) => new TitleObject(`${index}`, `Film ${index}`, TitleType.VOD, new Metadata()),
);
export const filters = [
  {
    value: 'films',
    isSpecial: false,
    isPersonal: false,
    cacheTimeInMinutes: 0,
    index: 1,
    requestedSwimlaneLimit: 3,
  },
];
/**
 * Ignores the filters and yields the films in order. A page size of 70 gives four full pages and a
 * last one of 20. The size must be above 0, or the loop would never advance.
 */
export const getContent = vi.fn(async function* getContent(
  _filters: readonly object[],
  {pageSize}: {pageSize: number},
) {
  for (let start = 0; start < films.length; start += pageSize) yield films.slice(start, start + pageSize);
});

/** A catalogue that holds the films. */
export const installFilms = (): void => {
  installCatalogue();
  Object.assign(mw.customer, {isProfileSelected: () => false});
  Object.assign(mw.catalog, {getContent});
  Object.assign(mw.configuration, {
    showEpisodeTitleInsteadOfSeriesTitle: false,
    swimlaneAutorefreshIdleTime: 15,
  });
  // Comes last: the shallow copy shares the nested objects changed above, so their new members go
  // along with the players.
  installMw({...mw, players: {main: new EventEmitter<PlayerEvents>()}});
};

export const navigate = vi.fn();
const navigation = fake<NavigationProp<ParamListBase>>({
  navigate,
  isFocused: () => true,
  // Hands back a function, as callers use the result to unsubscribe.
  addListener: () => () => {},
  getParent: () => undefined,
  getState: () => ({type: 'tab', routes: []}),
} as object);

/** A screen of the size of the window. */
export const onScreen = (content: ReactNode) => (
  <NavigationContext value={navigation}>
    <PortalManager>
      <FocusLayerManager>
        <FocusLayer>
          <View style={{width: window.innerWidth, height: window.innerHeight, overflow: 'hidden'}}>
            {content}
          </View>
        </FocusLayer>
      </FocusLayerManager>
    </PortalManager>
  </NavigationContext>
);
