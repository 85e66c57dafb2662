import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {isBigScreen} from '@/foundation/platform';
import type {CatalogueLayoutProps} from './CatalogueLayoutProps';

/** The view of the watch list and of "continue watching". */
export const CatalogueLayout = loadOnDemand<CatalogueLayoutProps>(async () =>
  isBigScreen
    ? (await import('./grosso/CatalogueScreenGrosso')).CatalogueScreenGrosso
    : (await import('./piccolo/CatalogueScreenPiccolo')).CatalogueScreenPiccolo,
);
