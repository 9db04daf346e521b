/*
 * Sets up the shared repeat choice for claims.
 */
import { repeatChoice } from './repeatChoice';

export const ClaimsRepeat = repeatChoice('claimrepeat-claimslist', 'ClaimsRepeat.handleGoBack');
