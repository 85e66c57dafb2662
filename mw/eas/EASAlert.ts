import type {CAPInfo} from '@/mw/bo-proxy/bo/CAPMessage';
import type {AudioObject} from './AudioObject';

/** A message's text in one language, with what is read out. */
export interface EASInfo extends CAPInfo {
  message: string;
  uiLanguage: string;
  broadcastAudio: AudioObject[];
}

export interface EASAlert {
  id: string;
  /** The best language for the user comes first. */
  infos: EASInfo[];
  preAttentionSignal?: AudioObject | undefined;
  postAttentionSignal?: AudioObject | undefined;
}
