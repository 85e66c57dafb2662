/** Browsers know no `snapToInterval`. */
export const carouselSnap = {list: {scrollSnapType: 'x mandatory'}, item: {scrollSnapAlign: 'center'}};
