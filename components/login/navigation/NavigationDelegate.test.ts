import {expect, it, vi} from 'vitest';
import {NavigationDelegate} from './NavigationDelegate';

it('answers harmlessly until its reference is filled, then forwards', () => {
  const reference: {current: object | null} = {current: null};
  const delegate = new NavigationDelegate(reference);
  delegate.addListener('focus', () => {})();
  delegate.navigate('lost');
  expect([delegate.isFocused(), delegate.canGoBack(), delegate.getState().routes]).toEqual([true, false, []]);

  const navigate = vi.fn();
  reference.current = {navigate, isFocused: () => false};
  delegate.navigate('a', {id: 1});
  delegate.navigate('b', {id: 2}, {});
  expect(navigate.mock.calls).toEqual([[{name: 'a', params: {id: 1}}], [{name: 'b'}]]);
  expect(delegate.isFocused()).toBe(false);
});
