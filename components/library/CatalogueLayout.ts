import {loadPlace} from '@/components/pages/loadPlace';
import {isBigScreen} from '@/foundation/platform';
import type {CatalogueLayoutProps} from './CatalogueLayoutProps';

/** The view of the watch list and of "continue watching". */
export const CatalogueLayout = loadPlace<CatalogueLayoutProps>(async () =>
  isBigScreen
    ? (await import('./grosso/CatalogueScreenGrosso')).CatalogueScreenGrosso
    : (await import('./piccolo/CatalogueScreenPiccolo')).CatalogueScreenPiccolo,
);
