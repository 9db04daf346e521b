export interface DemoContacts {
  phones?: [description: string, number: string][];
  emails?: [description: string, address: string][];
  addresses?: [description: string, line1: string, line2: string, city: string, postCode: string, province: string][];
}

/** By the first name of the account's holder. Solomon has no cell number and no e-mail address, and Gerhard nothing. */
export const demoContacts: Record<string, DemoContacts> = {
  Themba: {
    phones: [
      ['Home', '0125550311'],
      ['Cell', '0825550311'],
    ],
    emails: [
      ['Primary', 'themba.ndlovu@example.com'],
      ['Secondary', 'nokuthula.ndlovu@example.org'],
    ],
    addresses: [
      ['Residential', '17 Acacia Street', 'Lynnwood', 'Pretoria', '0081', 'Gauteng'],
      ['Postal', 'PO Box 2204', 'Brooklyn Square', 'Pretoria', '0075', 'Gauteng'],
    ],
  },
  Annelie: {
    phones: [
      ['Cell', '0835550322'],
      ['Home', '0125550322'],
    ],
    emails: [['Primary', 'annelie.kruger@example.com']],
    addresses: [['Residential', '402 Olive Road', 'Waterkloof', 'Pretoria', '0181', 'Gauteng']],
  },
  Lerato: {
    phones: [['Cell', '0725550333']],
    emails: [['Primary', 'lerato.mabena@example.com']],
    addresses: [['Residential', '88 Marula Street', 'Mamelodi East', 'Pretoria', '0122', 'Gauteng']],
  },
  Imraan: {
    phones: [
      ['Cell', '0845550344'],
      ['Work', '0125550344'],
    ],
    emails: [['Primary', 'imraan.essop@example.org']],
    addresses: [['Residential', '5 Emerald Avenue', 'Laudium', 'Centurion', '0037', 'Gauteng']],
  },
  Megan: {
    phones: [['Cell', '0765550355']],
    emails: [['Primary', 'megan.oconnor@example.com']],
  },
  Solomon: {
    phones: [['Work', '0135550366']],
    addresses: [['Postal', 'PO Box 61', 'Section A', 'KwaMhlanga', '1022', 'Mpumalanga']],
  },
  Kavitha: {
    phones: [['Cell', '0825550388']],
    emails: [['Primary', 'kavitha.pillay@example.com']],
    addresses: [['Residential', '23 Heron Close', 'Moreleta Park', 'Pretoria', '0044', 'Gauteng']],
  },
  Mandla: {
    phones: [['Cell', '0825550399']],
    emails: [['Primary', 'mandla.sithole@example.com']],
    addresses: [['Residential', '61 Karee Street', 'Garsfontein', 'Pretoria', '0042', 'Gauteng']],
  },
  Vusi: { phones: [['Cell', '0735550400']], emails: [['Primary', 'vusi.sithole@example.org']] },
  Thandeka: { phones: [['Cell', '0795550401']] },
  Ephraim: { phones: [['Home', '0125550402']] },
  Ruan: { phones: [['Cell', '0825550433']], emails: [['Primary', 'ruan.visagie@example.com']] },
  Shireen: {
    phones: [['Cell', '0835550411']],
    emails: [['Primary', 'shireen.daniels@example.com']],
    addresses: [['Residential', '9 Signal Lane', 'Sea Point', 'Cape Town', '8005', 'Western Cape']],
  },
  Luca: { phones: [['Cell', '0715550422']] },
};
