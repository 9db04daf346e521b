/*
 * A picker that applies the chosen location.
 */
import { picker } from '../core/panes';
import { textField } from '../core/parts';

/**
 * The field is read-only, so the name cannot be typed over here.
 */
export const PosSelect = {
  wrapper: picker('posselect', '%stringz_pos_chooselocation%', {
    label: '%stringz_pos_usepos%',
    click: 'PosSelect.handleDoApplyPosSelectUi',
  }),
  content: textField('pos_location', '%stringz_pos_location%', { readonly: true }),
};
