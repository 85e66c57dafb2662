export {isOfferPaymentMethodSupported} from '@/foundation/domain/isOfferPaymentMethodSupported';
