/*
 * The journal search tab, with journalsearch prefixing its ids and content slot.
 */
import { searchStep } from './searchStep';

export const JournalSearch = searchStep('journalsearch');
