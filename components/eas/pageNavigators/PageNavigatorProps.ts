/*
 * Shared props of the page navigators, with a helper that requests an adjacent page.
 */
import type {ReactNode} from 'react';

export interface PageNavigatorProps {
  pageIndex: number;
  numberOfPages: number;
  onPageRequest: (index: number) => void;
  children?: ReactNode;
}

/**
 * Stays in range at the ends: at index 2 of 3 pages, a step of 1 requests page 2 again.
 */
export const requestNeighbour = (
  {pageIndex, numberOfPages, onPageRequest}: PageNavigatorProps,
  step: -1 | 1,
): void => onPageRequest(Math.max(0, Math.min(numberOfPages - 1, pageIndex + step)));
