/*
 * Builds the live picker for finding a claim by its number, from a labelled search box and an icon
 * button.
 */
import { livePicker } from '../core/livePicker';
import { field, iconButton, input } from '../core/parts';

const box = input('edi_search', {
  type: 'search',
  value: '',
  inputmode: 'numeric',
  placeholder: '%stringz_bill_claimnumber%',
  'data-input': 'EdiNew.handleDoLiveSearch',
});

/**
 * Clicking runs a different handler from typing, which goes to `handleDoLiveSearch`.
 */
const searchIcon = iconButton('%edinew-search%', '%stringz_edinew_searchforedi%', {
  id: 'edi_search_icon',
  click: 'EdiNew.handleDoAddMoreUi',
});

export const EdiNew = {
  contentInput: livePicker('edinew', field('%stringz_claims_claimref%', box), searchIcon),
};
