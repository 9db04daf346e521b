/*
 * Turns file names and lucide drawings into markup strings that other views look up by name on
 * Image. Logos are img tags with a fixed file, line icons are inline svgs with tokens still to be
 * filled, and picture icons are generated in pairs from the keys of pictureIcons. The strings are
 * built once, when the module loads.
 */
import {
  Bandage,
  CalendarDays,
  ClipboardPlus,
  CreditCard,
  FileClock,
  FileText,
  IdCard,
  Mail,
  MapPin,
  Percent,
  Phone,
  Pill,
  Send,
  Stethoscope,
  UserRound,
} from 'lucide-static';
import { pictureIconId, pictureIcons } from './pictureIcons';

/**
 * The path is relative, so it resolves against the address of the page.
 */
const source = (file: string) => `src="./bin/images/${file}"`;
const picture = (file: string, alt: string) => `<img ${source(file)} alt="${alt}" class="width-100-p">`;

/** A drawing in the page itself. The caller fills %class% and %svg_color%. */
function lineIcon(svg: string): string {
  // Drops the outer svg tag with its attributes, which the wrapper below sets anew, and the line
  // breaks with their indentation. '<svg a>\n  <path/>\n</svg>' becomes '<path/>'. This relies on
  // the first '>' being the end of the opening svg tag.
  const shapes = svg.slice(svg.indexOf('>') + 1, svg.lastIndexOf('<')).replace(/\n\s*/g, '');
  return `<div class="%class%"><svg viewBox="0 0 24 24" fill="none" stroke="%svg_color%" color="%svg_color%" stroke-width="1.6" stroke-linecap="round" stroke-linejoin="round" aria-hidden="true">${shapes}</svg></div>`;
}

/**
 * Spells out both names of a pair, so DepAccept allows iconDepAcceptPng and iconDepAcceptPngOver.
 */
type PictureIconName = `icon${keyof typeof pictureIcons}Png${'' | 'Over'}`;

/**
 * Object.fromEntries knows its keys only as strings, so the cast restores the exact names.
 */
const icons = Object.fromEntries(
  Object.keys(pictureIcons).flatMap((name) => {
    // Both images of a pair get this same id and differ only in their file:
    // icon-dep-accept-png.png and icon-dep-accept-png-over.png.
    const id = pictureIconId(name);
    const icon = (file: string) => `<img id="${id}" ${source(file)} alt="" class="icon">`;
    return [
      [`icon${name}Png`, icon(`${id}.png`)],
      [`icon${name}PngOver`, icon(`${id}-over.png`)],
    ];
  }),
) as Record<PictureIconName, string>;

/** The icon set. Its files are drawn by `scripts/pictures.ts`. */
export const Image = {
  loading: picture('loading.gif', ''),
  logoPng: picture('logo-01.png', 'Orbenta'),
  logoThreePng: picture('logo-03.png', 'Orbenta'),
  logoAvatarPng: picture('logo-01-avatar.png', 'Orbenta'),
  logoQovPng: picture('logo-qov-01.png', ''),
  logoVorlaPng: picture('logo-vorla-01.png', 'Vorla'),
  logoOrbentaPng: `<img id="logo" ${source('logo-02.png')} alt="Orbenta" class="width-100-p">`,
  bureauInfoPng: picture('bureau-info-png.png', 'Photograph the file, upload it, and the claim is sent'),

  personIcon: lineIcon(UserRound),
  accountIcon: lineIcon(IdCard),
  addressIcon: lineIcon(MapPin),
  phoneIcon: lineIcon(Phone),
  emailIcon: lineIcon(Mail),
  calendarIcon: lineIcon(CalendarDays),
  claimIcon: lineIcon(FileText),
  claimEmptyIcon: lineIcon(FileClock),
  paymentIcon: lineIcon(CreditCard),
  planeIcon: lineIcon(Send),
  procedureIcon: lineIcon(ClipboardPlus),
  diagnosisIcon: lineIcon(Stethoscope),
  medicineIcon: lineIcon(Pill),
  materialIcon: lineIcon(Bandage),
  tarrifIcon: lineIcon(Percent),

  ...icons,
};

/**
 * Includes the generated names, thanks to the cast on icons.
 */
export type ImageName = keyof typeof Image;
