import type {BrandBuildConfig} from '../BrandBuildConfig';
import {brandBuildConfig as current} from '../current/brandBuildConfig';

const {platforms} = current;

/** The same brand with every payment method in the browser: the operator's list decides which one is used. */
export const brandBuildConfig: BrandBuildConfig = {
  ...current,
  platforms: {
    ...platforms,
    web: {
      features: {
        ...platforms.web?.features,
        PaymentMethods: ['stripe', 'adyen', 'hyp', 'billing', 'spinpro'],
      },
    },
  },
};
