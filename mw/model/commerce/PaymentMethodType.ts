export {isPaidLater, PaymentMethodType} from '@/foundation/domain/PaymentMethod';
