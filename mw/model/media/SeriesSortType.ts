/** The orders in which a series' seasons and episodes can be asked for. */
export enum SeriesSortType {
  SeasonNumberAsc = 'seasonNumber-asc',
  SeasonNumberDesc = 'seasonNumber-desc',
  NumberAsc = 'number-asc',
  NumberDesc = 'number-desc',
}
