/*
 * The payment search tab, with paymentsearch prefixing its ids and content slot.
 */
import { searchStep } from './searchStep';

export const PaymentSearch = searchStep('paymentsearch');
