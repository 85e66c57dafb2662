/** Devices snap by `snapToInterval`. */
export const carouselSnap = {list: {}, item: {}};
