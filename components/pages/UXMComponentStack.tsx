import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {isMobile} from '@/foundation/platform';
import {PageSpinner} from './PageSpinner';
import type {UXMComponentStackProps} from './UXMComponentStackProps';

/** Shows a page of the CMS. */
export const UXMComponentStack = loadOnDemand<UXMComponentStackProps>(
  async () =>
    isMobile
      ? (await import('./piccolo/UXMComponentStackPiccolo')).UXMComponentStackPiccolo
      : (await import('./grosso/UXMComponentStackGrosso')).UXMComponentStackGrosso,
  <PageSpinner />,
);
UXMComponentStack.displayName = 'UXMComponentStackComponent';
