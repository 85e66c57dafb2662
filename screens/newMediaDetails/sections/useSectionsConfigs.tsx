/*
 * Builds the ordered list of sections for the container, giving both the same data and each its
 * own notifier.
 */
import {SolidOverlay} from '@/components/kit/images/SolidOverlay';
import {canDisplayExtrasSection, ExtrasSection} from './ExtrasSection';
import {InfoSection, type SectionProps} from './InfoSection';
import {RadialGradientOverlay} from './RadialGradientOverlay';
import type {SectionConfig} from './SectionsContainer';

/** The info section, and the extras where there are any. */
export function useSectionsConfigs(
  section: Omit<SectionProps, 'transitionStateChangeNotifier'>,
): SectionConfig[] {
  const {media, mediaBlocked, recommendations} = section.data;
  const info: SectionConfig = {
    id: 'info',
    renderContent: notifier => <InfoSection {...section} transitionStateChangeNotifier={notifier} />,
    overlay: <RadialGradientOverlay />,
  };
  const extras: SectionConfig = {
    id: 'extras',
    label: 'newMediaDetails.showMore',
    renderContent: notifier => <ExtrasSection {...section} transitionStateChangeNotifier={notifier} />,
    overlay: <SolidOverlay />,
  };
  // The order is the order on screen. Without the extras the list has one entry, so no label leads
  // down and the strip has nowhere to move.
  return !mediaBlocked && canDisplayExtrasSection(recommendations, media) ? [info, extras] : [info];
}
