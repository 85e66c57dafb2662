import type {ComponentGroup} from './Component';

export class Page {
  constructor(
    public title: string,
    public slug: string,
    public type: string,
    public layout: string,
    /** A page of the CMS has exactly one. */
    public componentGroup: ComponentGroup[],
  ) {}
}
