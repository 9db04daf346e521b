/**
 * A backdrop behind an empty main; %background-image% sits in the class attribute, so it takes a
 * class name.
 */
export const LayoutFull = {
  wrapperImage: '<div class="full-background-image %background-image%"></div><main id="layout-full-wrapper"></main>',
};
