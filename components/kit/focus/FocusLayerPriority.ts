/** Layers drawn above the screens. */
export enum PortalLayerPriority {
  Emergency = 'Emergency',
  ModalHigh = 'ModalHigh',
  ModalRegular = 'ModalRegular',
  ModalLow = 'ModalLow',
}

/** Layers that are part of the screens: their own content and the permanent top menu. */
export enum EmbeddedLayerPriority {
  Screen = 'Screen',
  Static = 'Static',
}

export const FocusLayerPriority = {...PortalLayerPriority, ...EmbeddedLayerPriority} as const;
export type FocusLayerPriority = PortalLayerPriority | EmbeddedLayerPriority;

// The highest first.
export const portalLayerPriorities: readonly PortalLayerPriority[] = [
  PortalLayerPriority.Emergency,
  PortalLayerPriority.ModalHigh,
  PortalLayerPriority.ModalRegular,
  PortalLayerPriority.ModalLow,
];
export const embeddedLayerPriorities: readonly EmbeddedLayerPriority[] = [
  EmbeddedLayerPriority.Screen,
  EmbeddedLayerPriority.Static,
];
export const focusLayerPriorities: readonly FocusLayerPriority[] = [
  ...portalLayerPriorities,
  ...embeddedLayerPriorities,
];

export const isPortalLayer = (priority: FocusLayerPriority): priority is PortalLayerPriority =>
  portalLayerPriorities.some(portal => portal === priority);

export const isEmbeddedLayer = (priority: FocusLayerPriority): priority is EmbeddedLayerPriority =>
  embeddedLayerPriorities.some(embedded => embedded === priority);

/** Nothing around such a layer takes part in its navigation. */
export const isFocusRoot = (priority: FocusLayerPriority): boolean => !isEmbeddedLayer(priority);
