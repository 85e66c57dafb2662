/** The kinds of back office, as the configuration names them. */
export enum BOType {
  /** Version 7, reached through its query-based web API. */
  CRV7 = 'CRV7',
  /** Version 8 with commerce. */
  CRV8 = 'CRV8',
  /** Version 8, used for its catalogue only. */
  CRV8CatalogOnly = 'CRV8CatalogOnly',
}
