declare module 'moment-duration-format' {
  import type moment from 'moment';

  export default function setup(library: typeof moment): void;
}
