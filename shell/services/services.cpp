/*
 * Ties the component classes of the services to the names by which layouts ask for them, so it has
 * to run before a layout that uses one is loaded.
 */
#include "shell/services/services.h"

#include "shell/services/billing_sheet.h"
#include "shell/services/open_install_lib.h"
#include "shell/services/picture_list.h"
#include "shell/services/qr_code_ui.h"
#include "shell/services/social_panel.h"

void registerServices() {
  // The strings are what layouts contain: renaming a class here leaves them valid, while changing
  // a string breaks the layouts that use it.
  registerComponent<BillingSheet>("BillingSheet");
  registerComponent<OpenInstallLib>("OpenInstallLib");
  registerComponent<PictureList>("PictureList");
  registerComponent<PictureTile>("PictureTile");
  registerComponent<QRCodeUI>("QRCodeUI");
  registerComponent<SocialPanel>("SocialPanel");
}
