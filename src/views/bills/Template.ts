/**
 * Holds the frame of the template screen, whose form step starts hidden.
 */
export const Template = {
  wrapper: '<div id="template-wrapper">%template-content%</div>',
  content: '<div id="template"><div id="template-billtemplate" class="template-form-step display-none"></div></div>',
};
