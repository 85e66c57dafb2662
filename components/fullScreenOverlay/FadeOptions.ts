export interface FadeOptions {
  /** Of the fade in; the fade out takes half of it. */
  duration?: number;
  onFadeIn?: () => void;
  onFadeOut?: () => void;
}
