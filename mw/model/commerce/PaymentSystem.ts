export {PaymentSystem} from '@/foundation/domain/PaymentMethod';
