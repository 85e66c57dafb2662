import type {ReactNode} from 'react';
import type {NavigationScreen} from '@/components/navigation/NavigationScreen';
import type {Menu} from '@/mw/cms/model/Menu';

export interface AppNavigationProps {
  menu: Menu;
  /** One for each tab; a screen starts anew when its record has changed. */
  screens: readonly NavigationScreen[];
  /** Asked first at every press on the menu; true takes the press. */
  onNavigationPress: (target: string) => boolean;
  /** This and what follows is for phones and tablets. */
  registrationCompleted?: boolean;
  children?: ReactNode;
}
