/**
 * %tmp_tone% sits in the heading's class attribute, so it takes a class name.
 */
export const PopUp = {
  content: '<div id="popup"><h3 class="%tmp_tone%">%pop_up_title%</h3><p>%pop_up_message%</p></div>',
};
