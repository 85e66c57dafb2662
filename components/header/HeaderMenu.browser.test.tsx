/*
 * Mounts the header menu in a browser test and checks that its buttons follow the menu given to
 * the navigation context, also when that menu changes.
 */
import '@/testing/platforms/phonebrowser';
import {expect, it} from 'vitest';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {AppNavigationContextProvider} from '@/components/navigation/AppNavigationContext';
import {Menu, MenuAlignment} from '@/mw/cms/model/Menu';
import {installMw} from '@/testing/installMw';
import {HeaderMenu} from './HeaderMenu';

/**
 * Each slug doubles as the title, which becomes the button's label, so the labels can be compared
 * with the slugs.
 */
const menuOf = (...slugs: string[]) =>
  new Menu({
    title: '',
    slug: '',
    screen: '',
    items: slugs.map(slug => new Menu({title: slug, slug, screen: slug, position: MenuAlignment.TOP})),
  });

it('has the icons of the menu that the navigator shows', async () => {
  installMw({configuration: {isNPVRPossible: false, isDownloadEnabled: false, enabledWatchlist: false}});
  const draw = (menu: Menu) => (
    <AppNavigationContextProvider menu={menu}>
      <HeaderMenu />
    </AppNavigationContextProvider>
  );
  // Finds buttons by the prefix of their test id and reads the labels in document order.
  const icons = () =>
    [...document.querySelectorAll('[data-testid^=button_]')].map(({ariaLabel}) => ariaLabel);
  const view = await mount(draw(menuOf('search', 'settings')));
  await expect.poll(icons).toEqual(['search', 'settings']);
  // Renders into the same view with a smaller menu, so the button for search has to disappear.
  await view.render(draw(menuOf('settings')));
  await expect.poll(icons).toEqual(['settings']);
  await view.unmount();
});
