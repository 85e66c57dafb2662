import type {ReactNode} from 'react';

/** The catalogue has a page of its own, so that none of it enters the application's bundle. */
export const ComponentCatalogueHost = ({children}: {children?: ReactNode}) => children ?? null;
