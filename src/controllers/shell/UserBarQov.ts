import { Controller, controller, draw, escapeText, fill } from '../../utils';
import { views } from '../../views';

/** The practice's name and the location menu, in the top right corner. */
export class UserBarQov extends Controller {
  handleSetView({ el }: { el: HTMLElement }): void {
    const practiceName = controller('Session').getEmployer()?.employer_practice?.practice_name;
    draw(el, fill(views.UserBarQov.content, { 'app-user': escapeText(practiceName) }));
  }
}
