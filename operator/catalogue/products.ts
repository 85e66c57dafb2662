/*
 * Holds the price list and decides which products open a title. saleOf sorts an asset into a kind
 * of sale by its type and, for films, episodes and live events, by its uid; productsOf turns that
 * kind into entries of the price list. Products are referred to by id throughout, so an id changed
 * in the list must also change in productsOf.
 */
import type {Asset} from './Asset.ts';
import {film} from './catalogue.ts';
import {isPayPerView} from './liveEvents.ts';
import {isSoldSingly} from './series.ts';

export const currencies = ['EUR', 'USD'] as const;
export type Currency = (typeof currencies)[number];

/**
 * Each product in the list has exactly one of rental, purchase and plan.
 */
export interface Product {
  id: number;
  title: string;
  description: string;
  price: Record<Currency, number>;
  /** Titles are sold one by one: rented for a time, or bought for good. */
  rental?: string;
  purchase?: true;
  /**
   * The level ranks the products of one plan: main goes from 0, free, to 3. Products 32 and 34
   * share level 2 and differ in price and billing. Periods are ISO 8601 durations, such as P1M for
   * a month.
   */
  plan?: {id: PlanId; level: number; billingPeriod: string; nonRecurring?: true};
}

export type PlanId = 'main' | 'sport' | 'cinema';

/**
 * What a subscription is for; its prices are in the products whose plan has the same id.
 */
export interface Plan {
  id: PlanId;
  name: string;
  description: string;
  trialPeriod?: string;
}

export const plans: Plan[] = [
  {id: 'main', name: 'Kavrin TV', description: 'All channels, seven days of catch-up and the film library.'},
  {id: 'sport', name: 'Arena Pass', description: 'Every match of the season, live.', trialPeriod: 'P7D'},
  {id: 'cinema', name: 'Cinema Club', description: 'New films every Friday.', trialPeriod: 'P14D'},
];

export const products: Product[] = [
  {
    id: 11,
    title: 'Premiere rental',
    description: 'Watch within 48 hours.',
    price: {EUR: 4.99, USD: 5.49},
    rental: 'P2D',
  },
  {
    id: 12,
    title: 'Film rental',
    description: 'Watch within 48 hours.',
    price: {EUR: 2.99, USD: 3.29},
    rental: 'P2D',
  },
  {
    id: 13,
    title: 'Premiere to keep',
    description: 'Yours to keep.',
    price: {EUR: 12.99, USD: 13.99},
    purchase: true,
  },
  {
    id: 14,
    title: 'Film to keep',
    description: 'Yours to keep.',
    price: {EUR: 7.99, USD: 8.49},
    purchase: true,
  },
  {
    id: 15,
    title: 'Long weekend',
    description: 'Watch within four days.',
    price: {EUR: 5.99, USD: 6.49},
    rental: 'P4D',
  },
  {
    id: 16,
    title: 'Film week',
    description: 'Watch as often as you like for a week.',
    price: {EUR: 6.99, USD: 7.49},
    rental: 'P7D',
  },
  {
    id: 17,
    title: 'Film month',
    description: 'Watch as often as you like for thirty days.',
    price: {EUR: 7.49, USD: 7.99},
    rental: 'P30D',
  },
  {
    id: 21,
    title: 'Pay-per-view event',
    description: 'Live, and for a day after.',
    price: {EUR: 9.99, USD: 10.99},
    rental: 'P1D',
  },
  {
    id: 30,
    title: 'Free',
    description: 'The free channels, on your own devices.',
    price: {EUR: 0, USD: 0},
    plan: {id: 'main', level: 0, billingPeriod: 'P1M'},
  },
  {
    id: 31,
    title: 'Start',
    description: 'One screen, high definition.',
    price: {EUR: 7.99, USD: 8.99},
    plan: {id: 'main', level: 1, billingPeriod: 'P1M'},
  },
  {
    id: 32,
    title: 'Family',
    description: 'Three screens, downloads and children’s profiles.',
    price: {EUR: 11.99, USD: 12.99},
    plan: {id: 'main', level: 2, billingPeriod: 'P1M'},
  },
  {
    id: 33,
    title: 'Premium',
    description: 'Everything in Family, and the Cinema Club.',
    price: {EUR: 15.99, USD: 17.99},
    plan: {id: 'main', level: 3, billingPeriod: 'P1M'},
  },
  {
    id: 34,
    title: 'Family, thirty days',
    description: 'Once, without renewal.',
    price: {EUR: 13.99, USD: 14.99},
    plan: {id: 'main', level: 2, billingPeriod: 'P30D', nonRecurring: true},
  },
  {
    id: 41,
    title: 'Arena Pass',
    description: 'All sports channels.',
    price: {EUR: 9.99, USD: 10.99},
    plan: {id: 'sport', level: 1, billingPeriod: 'P1M'},
  },
  {
    id: 51,
    title: 'Cinema Club',
    description: 'Premiere channels and new films.',
    price: {EUR: 6.99, USD: 7.99},
    plan: {id: 'cinema', level: 1, billingPeriod: 'P1M'},
  },
];

/**
 * Takes the id as text too, so '31' finds product 31. An unknown id, or text that is no number,
 * gives undefined.
 */
export const productById = (id: number | string) => products.find(product => product.id === Number(id));

/** How a title is sold. */
export type Sale = 'free' | 'plan' | 'premium' | 'transaction';

/** Of eight films in a row one is free, three come with any plan, one with the cinema's, three are sold. */
const filmSales: Sale[] = [
  'plan',
  'transaction',
  'plan',
  'premium',
  'transaction',
  'plan',
  'free',
  'transaction',
];

/** It can be rented for four lengths of time. */
const filmWithChoice = 'movie-101';

/**
 * Uids count from one and indexes from zero: movie-101 is index 100.
 */
const filmIndexOf = (uid: string) => Number(uid.slice('movie-'.length)) - 1;

export const saleOf = ({uid, assetType}: Asset): Sale => {
  switch (assetType) {
    case 'movie':
      // The sale follows from the place in the catalogue: movie-101 has 100 % 8 = 4, a
      // transaction. The film with the wider choice must land on a transaction, or productsOf
      // would not get as far as its own case.
      return filmSales[filmIndexOf(uid) % filmSales.length] ?? 'plan';
    case 'live-event':
      return isPayPerView(uid) ? 'transaction' : 'free';
    case 'episode':
      // Singly sold episodes are those of the last series, except its very first.
      return isSoldSingly(uid) ? 'transaction' : 'plan';
    case 'season':
    case 'series':
      return 'plan';
    default:
      return 'free';
  }
};

/** The products that open a title, the cheapest way first. */
export const productsOf = (asset: Asset): Product[] => {
  // Results keep the order of the price list, whatever the order of the ids given.
  const byIds = (...ids: number[]) => products.filter(({id}) => ids.includes(id));
  switch (saleOf(asset)) {
    case 'free':
      return [];
    case 'plan':
      // Names the lowest paid level only; the free product at level 0 is not among the ways to
      // open such a title.
      return byIds(31);
    case 'premium':
      // Two ways in: the highest main level or the cinema plan on its own.
      return byIds(33, 51);
    case 'transaction':
      if (asset.assetType === 'live-event') {
        return byIds(21);
      }
      if (asset.assetType === 'episode') {
        return byIds(12, 14);
      }
      if (asset.uid === filmWithChoice) {
        return byIds(11, 13, 15, 16, 17);
      }
      // Films from 2020 on are sold at the premiere prices, older ones and those without a year at
      // the lower ones. Both cases offer a rental and a purchase.
      return (film(filmIndexOf(asset.uid)).releaseYear ?? 0) >= 2020 ? byIds(11, 13) : byIds(12, 14);
  }
};
