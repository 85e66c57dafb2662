/**
 * Describes a picture filter by its name and optional text arguments.
 */
export enum PictureFilterName {
  Fill = 'fill',
  Grayscale = 'grayscale',
  Stretch = 'stretch',
  Upscale = 'upscale',
  Format = 'format',
}

export interface PictureFilter {
  filterName: PictureFilterName;
  arguments?: string[];
}
