/*
 * Describes the actions and props shared by the forms of the event menu, and shortens labels.
 */
import type {IconType} from '@/components/kit/icons';
import type {EventObject} from '@/mw/model/media/EventObject';

export interface EpgMenuAction {
  key: string;
  /** Translated, in capitals. */
  text: string;
  icon: IconType;
  onPress: () => void;
  loading?: boolean | undefined;
  showFullText?: boolean | undefined;
}

export interface EpgMenuPopupProps {
  event: EventObject;
  actions: readonly EpgMenuAction[];
  visible: boolean;
  loading: boolean;
  onClose: () => void;
}

const labelLength = 12;

/**
 * Cuts after twelve characters and trims before the dots: "WATCH LATER TODAY" becomes "WATCH
 * LATER...". With showFullText, the text comes back unchanged.
 */
export function getShortLabel({text, showFullText}: Pick<EpgMenuAction, 'text' | 'showFullText'>): string {
  if (showFullText) return text;
  const label = text.trim();
  return label.length > labelLength ? `${label.slice(0, labelLength).trim()}...` : label;
}
