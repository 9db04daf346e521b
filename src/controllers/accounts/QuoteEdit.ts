/*
 * Sends quotation edits with only what it inherits from `Controller`.
 */
import { Controller } from '../../utils';

export class QuoteEdit extends Controller {}
