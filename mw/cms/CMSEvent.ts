import type {StylingRecord} from '@/mw/bo-proxy/bo/BOAdapter';

export enum CMSEvent {
  /** A look to apply; null asks for the built-in one. */
  newStyling = 'newStyling',
  /** The look that has been applied, or null. */
  newStylingApplied = 'newStylingApplied',
  cmsInitialized = 'cmsInitialized',
}

export interface CMSEvents {
  [CMSEvent.newStyling]: StylingRecord | null;
  [CMSEvent.newStylingApplied]: StylingRecord | null;
  [CMSEvent.cmsInitialized]: void;
}
