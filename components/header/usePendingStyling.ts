import {useState} from 'react';
import {useEventListener} from '@/foundation/hooks';
import type {StylingRecord} from '@/mw/bo-proxy/bo/BOAdapter';
import {CMSEvent} from '@/mw/cms/CMSEvent';
import {mw} from '@/mw/mw';

/** The look that the operator has published since the caller appeared, until it is applied. */
export function usePendingStyling(): StylingRecord | null {
  const [styling, setStyling] = useState<StylingRecord | null>(null);
  useEventListener(CMSEvent.newStyling, published => setStyling(published ?? null), mw.cms);
  useEventListener(CMSEvent.newStylingApplied, () => setStyling(null), mw.cms);
  return styling;
}
