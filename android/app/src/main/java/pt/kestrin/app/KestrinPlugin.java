package pt.kestrin.app;

import android.content.ActivityNotFoundException;
import android.content.Intent;
import android.net.Uri;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import com.google.android.gms.common.ConnectionResult;
import com.google.android.gms.common.GoogleApiAvailability;

@CapacitorPlugin(name = "Kestrin")
public class KestrinPlugin extends Plugin {

    /** The build makes this resource from google-services.json, and Firebase starts only with it. */
    @PluginMethod
    public void isFirebaseConfigured(PluginCall call) {
        int resource = getContext().getResources().getIdentifier("google_app_id", "string", getContext().getPackageName());
        call.resolve(new JSObject().put("value", resource != 0));
    }

    @PluginMethod
    public void arePlayServicesAvailable(PluginCall call) {
        int state = GoogleApiAvailability.getInstance().isGooglePlayServicesAvailable(getContext());
        call.resolve(new JSObject().put("value", state == ConnectionResult.SUCCESS));
    }

    @PluginMethod
    public void openDocument(PluginCall call) {
        Uri address = Uri.parse(call.getString("url", ""));
        try {
            getActivity().startActivity(new Intent(Intent.ACTION_VIEW).setDataAndTypeAndNormalize(address, "application/pdf"));
            call.resolve();
        } catch (ActivityNotFoundException | SecurityException exception) {
            call.reject("No app shows this document");
        }
    }
}
