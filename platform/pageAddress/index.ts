/*
 * Wraps the browser's location and history; undefined where there is no location.
 */
import type {PageAddress} from './PageAddress';

export const pageAddress: PageAddress | undefined =
  typeof location === 'undefined'
    ? undefined
    : {
        read: () => location.href,
        replace: address => history.replaceState(null, '', address),
        push: address => history.pushState(null, '', address),
        // pushState and replaceState raise no hashchange, so our own changes go unheard.
        onChange: listener => {
          addEventListener('hashchange', listener);
          return () => removeEventListener('hashchange', listener);
        },
      };
