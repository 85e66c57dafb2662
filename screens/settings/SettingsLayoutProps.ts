/*
 * What both settings layouts receive: the whole result of useSettingsNavigation, plus the style,
 * the row handlers and the modals.
 */
import type {ReactNode} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import type {SettingsListProps} from './list/SettingsListProps';
import type {useSettingsNavigation} from './navigation/useSettingsNavigation';

export interface SettingsLayoutProps extends ReturnType<typeof useSettingsNavigation> {
  style: StyleProp<ViewStyle>;
  handlers: SettingsListProps;
  modals: ReactNode;
}
