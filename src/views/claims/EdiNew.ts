import { field, iconButton, input } from '../core/parts';

const box = input('edi_search', {
  type: 'search',
  value: '',
  inputmode: 'numeric',
  placeholder: '%stringz_bill_claimnumber%',
  'data-input': 'EdiNew.handleDoLiveSearch',
});

const searchIcon = iconButton('%edinew-search%', '%stringz_edinew_searchforedi%', {
  id: 'edi_search_icon',
  click: 'EdiNew.handleDoAddMoreUi',
});

export const EdiNew = {
  contentInput: `
    <div id="edinew" class="patient-picker">
      ${field('%stringz_claims_claimref%', box)}${searchIcon}
      <div class="edinew-state"></div>
      <div id="edinew-result" class="display-none"></div>
    </div>`,
};
