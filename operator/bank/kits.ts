// Runs in the client's page, where it stands in for the scripts of Stripe and Adyen, which need their own hosts.
import {adyenKit} from './adyenKit.ts';
import {createStripe} from './stripeKit.ts';

Object.assign(window, {Stripe: createStripe, AdyenWeb: adyenKit});
