import type {ComponentType} from 'react';
import type {View} from 'react-native';
import type {SearchViewProps} from './SearchViewProps';

// A browser has no search keyboard of its own.
export const hasSearchView: boolean = false;
export const SearchView: ComponentType<SearchViewProps> = () => null;
export const focusSearchKeyboard = (_view: View | null): boolean => false;
