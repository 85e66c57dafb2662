export * from '@/foundation/domain/PaymentMethod';
