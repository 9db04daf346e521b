/*
 * Two zoom buttons. The direction forms the icon token, the tip and the argument, so 'in' gives
 * %qovzoom-in%, %stringz_btn_zoomin% and ['in'].
 */
import { iconButton } from '../core/parts';

const zoom = (direction: string) =>
  iconButton(`%qovzoom-${direction}%`, `%stringz_btn_zoom${direction}%`, {
    click: 'QovZoom.handleDoQovZoomUi',
    args: [direction],
  });

export const QovZoom = {
  wrapper: '<div id="qovzoom-wrapper"><div id="qovzoom-content">%qovzoom-content%</div></div>',
  content: `<div id="qovzoom">${zoom('in')}${zoom('out')}</div>`,
};
