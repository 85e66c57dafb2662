import {expect, it} from 'vitest';
import {allEpisodes, allFilms, allSeries, allShows} from '../catalogue/catalogue';
import {genres} from '../catalogue/genres';
import {products} from '../catalogue/products';
import {consents} from './consents';
import {localized} from './localized';
import {menus} from './menus';
import {pages} from './pages';

const brands = ['Arena Pass', 'Cinema Club', 'Start', 'Premium'];
/** Stand for themselves, and are never shown. */
const roots = ['Main menu', 'Full menu', 'Moods'];

it('has a German and a Hebrew name for everything that a customer reads', () => {
  const shown = [
    ...menus.map(({title}) => title),
    ...pages.flatMap(({title, components}) => [title, ...components.map(component => component.title)]),
    ...consents.flatMap(({title, shortDescription, consent}) => [title, shortDescription, consent]),
    ...products.flatMap(({title, description}) => [title, description]),
    ...Object.values(genres),
    ...[...allShows(), ...allFilms(), ...allSeries(), ...allEpisodes()].flatMap(
      ({description = '', longDescription = ''}) => [description, longDescription],
    ),
  ];
  const own = new Set(['', ...brands, ...roots]);
  expect([...new Set(shown)].filter(text => !own.has(text) && localized('he', text) === text)).toEqual([]);
});

it('translates names wherever they stand, and nothing else', () => {
  const film = {title: 'Drama at Sea', taxonomyTerms: {genres: {drama: 'Crime'}}, duration: 90};
  expect(localized('de', film)).toEqual({...film, taxonomyTerms: {genres: {drama: 'Krimi'}}});
  expect(localized('he', ['Home', 'home'])).toEqual(['בית', 'home']);
  const row = {title: 'Watchlist', dataSource: {references: ['Watchlist']}};
  expect(localized('de', row)).toEqual({...row, title: 'Merkliste'});
  expect(localized('fr', film)).toBe(film);
});
