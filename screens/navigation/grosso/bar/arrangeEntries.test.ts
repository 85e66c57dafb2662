import {expect, it} from 'vitest';
import {getSTBMenuProps} from '@/components/navigation/getScreensFromMenu';
import {Menu, MenuAlignment, MenuType, type MenuInit} from '@/mw/cms/model/Menu';
import {arrangeEntries} from './arrangeEntries';

it('shows six texts, every icon, the settings and the profile, and nothing that is hidden', () => {
  const item = (screen: string, more?: Partial<MenuInit>) =>
    new Menu({title: screen, slug: screen, screen, ...more});
  const items = [
    item('hidden', {position: MenuAlignment.HIDDEN}),
    item('profile', {position: MenuAlignment.TOP, type: MenuType.PROFILE}),
    ...'a b c d e f settings h'.split(' ').map(name => item(name)),
    item('login', {position: MenuAlignment.BOTTOM, type: MenuType.LOGIN}),
  ];
  const groups = arrangeEntries(
    Object.entries(getSTBMenuProps(items)).map(([name, entry]) => ({...entry, name})),
  );
  expect(Object.values(groups).map(group => group.map(({name}) => name).join(''))).toEqual([
    'abcdef',
    'loginsettings',
    'profile',
  ]);
});
