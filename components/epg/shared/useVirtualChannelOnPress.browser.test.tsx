/*
 * Presses a virtual channel with different soft links and records where each press ends: at a
 * route, at the system's link opener or at the error popup. The opener and the popup are replaced,
 * while the code that decides between them is the real one.
 */
import {act} from 'react';
import {expect, it, vi} from 'vitest';
import {SoftLinkType} from '@/foundation/domain';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {installMw} from '@/testing/installMw';
import {focusedNavigation, navigate} from '../testing/focusedNavigation';
import {useVirtualChannelOnPress} from './useVirtualChannelOnPress';

/**
 * Hoisted because vi.mock is moved above the imports, where an ordinary constant would not exist
 * yet.
 */
const {showError} = vi.hoisted(() => ({showError: vi.fn()}));
vi.mock('@/components/mediadetails/popups/useDeeplinkingErrorPopup', () => ({
  useDeeplinkingErrorPopup: () => ({showDeeplinkingErrorPopup: showError}),
}));

const {ToExternal, ToTitle, ToCategory} = SoftLinkType;

// The script link also comes with a leading space, a capital and a tab inside, since browsers drop
// such white space when they parse an address and ignore the case of the scheme.
it.each([
  [ToTitle, 'film', 'mediaDetail'],
  [ToCategory, 'films', 'mediaGrid'],
  [ToExternal, 'partner://watch', 'opened'],
  [ToExternal, 'javascript:alert(1)', 'refused'],
  [ToExternal, ' Java\tScript:alert(1)', 'refused'],
  [ToExternal, 'data:text/html,hello', 'refused'],
])('follows the link %s %j: %s', async (type, id, outcome) => {
  const outcomes: string[] = [];
  navigate.mockImplementation((route: string) => outcomes.push(route));
  showError.mockImplementation(() => outcomes.push('refused'));
  installMw({system: {openLink: async () => void outcomes.push('opened')}});
  const hook = renderHook(() => useVirtualChannelOnPress(focusedNavigation), undefined);
  const channel = Object.assign(new ChannelObject('partner', '', '', 1), {
    isVirtual: true,
    softlink: {type, id, idType: ''},
  });
  await act(async () => hook.current[0](channel));
  hook.unmount();
  // Compares the whole list, so a link that was both opened and refused would fail.
  expect(outcomes).toEqual([outcome]);
});
