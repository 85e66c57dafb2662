/** What is read of the ads and ad breaks that an ad server describes. */
export interface VastCreative {
  type: string;
  /** Seconds. */
  duration?: number;
  /** Seconds; -1 when the ad cannot be skipped. */
  skipDelay?: number;
  /** Addresses by the name of the event. */
  trackingEvents?: Readonly<Record<string, readonly string[]>>;
}

export interface VastAd {
  id?: string | null;
  sequence?: string | null;
  impressionURLTemplates: readonly {url: string}[];
  errorURLTemplates?: readonly string[];
  creatives: readonly VastCreative[];
}

export interface VmapBreak {
  timeOffset: string;
  breakId?: string | null;
  adSource: {ads: VastAd[]; errorURLTemplates: string[]};
}

export enum ZelvoVMAPManifestType {
  Dynamic = 'dynamic',
  Static = 'static',
}

export interface Vmap {
  adBreaks: VmapBreak[];
  /** The stream's begin on the clock of the breaks' offsets, in milliseconds. */
  timeOffset: number;
  type: ZelvoVMAPManifestType | undefined;
}
