/*
 * Checks which tab opens first: a primary one wins over an earlier one, notifications, profile
 * selection and hidden screens are passed over, and the empty route is the answer when nothing
 * else is left.
 */
import {expect, it} from 'vitest';
import {builtInScreen} from '@/components/navigation/builtInScreens';
import {MenuAlignment} from '@/mw/cms/model/Menu';
import {getInitialTab} from './getTabScreens';

const notifications = builtInScreen('launcherNotifications');
const profiles = builtInScreen('profileSelection');
const hidden = builtInScreen('emailChange', {position: MenuAlignment.HIDDEN});

it.each([
  ['epg', [builtInScreen('home'), builtInScreen('epg', {primary: true})]],
  ['settings', [notifications, hidden, builtInScreen('settings'), profiles]],
  ['empty', [notifications, hidden, profiles]],
])('opens %s first', (tab, screens) => expect(getInitialTab(screens)).toBe(tab));
