import {Error, ErrorType} from '@/foundation/core/errors';

export const badResponse = (message: string): Error => new Error(ErrorType.BOBadResponse, message);
