/*
 * Hands `loadPlace` a loader that imports just one of two modules, chosen by platform, together
 * with a spinner.
 */
import {loadPlace} from './loadPlace';
import {isMobile} from '@/foundation/platform';
import {PageSpinner} from './PageSpinner';
import type {UXMComponentStackProps} from './UXMComponentStackProps';

/** Shows a page of the CMS. */
export const UXMComponentStack = loadPlace<UXMComponentStackProps>(
  async () =>
    isMobile
      ? (await import('./piccolo/UXMComponentStackPiccolo')).UXMComponentStackPiccolo
      : (await import('./grosso/UXMComponentStackGrosso')).UXMComponentStackGrosso,
  <PageSpinner />,
);
// React's developer tools and warnings show the component under this name.
UXMComponentStack.displayName = 'UXMComponentStackComponent';
