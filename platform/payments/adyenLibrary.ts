import '@adyen/adyen-web/styles/adyen.css';

export {AdyenCheckout, Boleto, Card, Dropin, PayPal} from '@adyen/adyen-web';
