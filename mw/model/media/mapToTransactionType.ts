import {Error, ErrorType} from '@/foundation/core/errors';
import {ProductType, TransactionType} from '@/foundation/domain';

export function mapToTransactionType(type?: ProductType): TransactionType {
  switch (type) {
    case ProductType.Free:
      return TransactionType.FVOD;
    case ProductType.TransactionRent:
      return TransactionType.TVOD;
    case ProductType.TransactionBuy:
      return TransactionType.EST;
    case ProductType.Subscription:
      return TransactionType.SVOD;
    default:
      throw new Error(ErrorType.NotSupported, 'unknown transaction type');
  }
}
