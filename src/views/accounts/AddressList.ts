/*
 * Shows an address as a read-only row, city and post code sharing a line.
 */
import { contactRow } from './contacts';

export const AddressList = {
  listItem: contactRow('%address_description%', [
    '%address_line_1%',
    '%address_line_2%',
    '%address_city% %address_post_code%',
    '%address_province%',
    '%address_country%',
  ]),
};
