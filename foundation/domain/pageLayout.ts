/**
 * Names the two directions in which a component can run.
 */
export enum ComponentOrientation {
  Vertical = 'vertical',
  Horizontal = 'horizontal',
}
