/*
 * Builds the elements of a list into state on request. Changed items or visibility have no effect
 * until the caller runs renderItemElements again.
 */
import {useState, type ReactElement} from 'react';
import {range} from '@/foundation/utils';
import {useFunction} from './useFunction';
import type {IndexRange} from './usePlaceholdersData';

type Options<Item> = {
  itemsData: readonly Item[];
  itemsVisible?: boolean;
  renderItemElement: (item: Item) => ReactElement;
  renderPlaceholderElement: (index: number) => ReactElement;
  updatePlaceholdersData: () => void;
  getPlaceholdersIndexRange: () => IndexRange | undefined;
};

/**
 * One shared array, so hiding a list that is already empty sets the same state and renders
 * nothing.
 */
const noElements: ReactElement[] = [];

/** The elements of a row or grid, rebuilt when told to: the placeholders, then the items. */
export const useRenderItemElements = <Item>({
  itemsData,
  itemsVisible = true,
  renderItemElement,
  renderPlaceholderElement,
  updatePlaceholdersData,
  getPlaceholdersIndexRange,
}: Options<Item>) => {
  const [itemElements, setItemElements] = useState(noElements);
  const renderItemElements = useFunction((): void => {
    if (!itemsVisible) {
      setItemElements(noElements);
      return;
    }
    // Must come first: the range read next is the one this call works out.
    updatePlaceholdersData();
    const {beginIndex, endIndex} = getPlaceholdersIndexRange() ?? {beginIndex: 0, endIndex: 0};
    // A range from 5 to 8 gives three placeholders, 5, 6 and 7; no range gives none.
    const placeholders = range(endIndex - beginIndex, beginIndex).map(index =>
      renderPlaceholderElement(index),
    );
    setItemElements([...placeholders, ...itemsData.map(item => renderItemElement(item))]);
  });
  return {itemElements, renderItemElements};
};
