/*
 * Sets up the shared repeat choice for bills.
 */
import { repeatChoice } from './repeatChoice';

export const BillRepeat = repeatChoice('billrepeat-billlist', 'BillRepeat.handleGoBack');
