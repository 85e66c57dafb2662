/**
 * Tells the app's ordinary background from the splash one.
 */
export enum BackgroundType {
  AppBackground = 0,
  SplashBackground = 1,
}
