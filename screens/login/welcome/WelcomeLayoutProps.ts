/*
 * Carries the page content and the press handlers from WelcomeScreen to either layout.
 */
import type {WelcomePageDefinition} from '@/mw/cms/pageReaders';

export interface WelcomeLayoutProps {
  cmsPage: WelcomePageDefinition;
  onLoginScreenPressed: () => void;
  onBrowseWithoutAccountPressed: () => void;
  onLinkPress: (link: string) => void;
}
