/**
 * Tells menu icons given as a URI from SVG ones.
 */
export enum MenuIconType {
  Uri = 0,
  Svg = 1,
}
